/*
 * Shows one picture of a list in a modal, with a pager when there are several. The only state is
 * the position in `urls`; the address, the "2 of 5" label and both arrows' props are worked out
 * from it on each render. The close button and the modal's close request both call `onClose`, so
 * the owner decides when the viewer goes away.
 */
import { useContext, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { isWebAddress } from '@/core/links/isWebAddress';
import { AppText } from '@/kit/controls/AppText';
import { IconButton } from '@/kit/controls/IconButton';
import { Picture } from '@/kit/controls/Picture';
import { Row } from '@/kit/controls/Row';
import { AppModal } from '@/kit/messages/AppModal';
import { space } from '@/kit/theme/tokens';

type Props = { readonly urls: readonly string[]; readonly first: number; readonly onClose: () => void };

/** One of a message's pictures on the whole display, with arrows to the others. */
export function PictureViewer({ urls, first, onClose }: Props) {
  // `first` counts on mount only; a new value doesn't move a viewer that is already open.
  const [index, setIndex] = useState(first);
  // Read from the context itself, which gives null without a provider, where `useSafeAreaInsets`
  // would throw.
  const insets = useContext(SafeAreaInsetsContext);
  const url = urls[index] ?? '';
  const place = `${index + 1} of ${urls.length}`;
  // `in` asks whether the array has that index: with three urls, -1 and 3 fail, which disables the
  // arrow at either end.
  const step = (by: number) => ({
    disabled: !(index + by in urls),
    // Checks again from the position at the time of the update. Two quick presses at index 1 of
    // three pictures stop at 2, even if no render came between them.
    onPress: () => setIndex((shown) => (shown + by in urls ? shown + by : shown)),
  });
  return (
    <AppModal visible label="Picture" onRequestClose={onClose}>
      <View style={styles.backdrop}>
        <Picture
          source={isWebAddress(url) ? url : null}
          label={`Picture ${place}`}
          contentFit="contain"
          style={styles.picture}
        />
        {urls.length > 1 ? (
          <Row gap={space.lg} style={[styles.pager, { marginBottom: insets?.bottom }]}>
            <IconButton icon="chevron-back" label="Previous picture" color="onPrimary" {...step(-1)} />
            <AppText color="onPrimary" tabular>
              {place}
            </AppText>
            <IconButton icon="chevron-forward" label="Next picture" color="onPrimary" {...step(1)} />
          </Row>
        ) : null}
        <IconButton
          icon="close"
          label="Close"
          iconSize={28}
          color="onPrimary"
          onPress={onClose}
          style={[styles.close, { marginTop: insets?.top }]}
        />
      </View>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.92)' },
  picture: { width: '100%', height: '82%' },
  pager: { position: 'absolute', bottom: space.lg },
  close: { position: 'absolute', top: space.sm, right: space.md },
});
