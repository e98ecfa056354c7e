/*
 * Lays out a message's attachments, with pictures as thumbnails first and the other files as cards
 * after them. Pressing a thumbnail stores its index, which opens the viewer on the full list of
 * pictures, including those without a cell. Each thumbnail tracks its own load failure, so one
 * broken picture does not affect its neighbours.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isWebAddress } from '@/core/links/isWebAddress';
import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { Picture } from '@/kit/controls/Picture';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import type { MessageAttachment } from '@/messaging/chatTypes';

import { AttachmentCard } from './AttachmentCard';
import { GALLERY, pictureHeight } from './attachmentLayout';
import { PictureViewer } from './PictureViewer';

type ThumbnailProps = {
  readonly url: string;
  readonly label: string;
  readonly width: number;
  readonly height: number;
  /** How many pictures have no cell of their own. */
  readonly more: number;
  readonly onPress: () => void;
};

/** A message's pictures, one large or up to four in a grid, and under them a card for every other file. */
export function AttachmentGallery({ attachments }: { readonly attachments: readonly MessageAttachment[] }) {
  // An index into pictures, not into attachments. The cells are the first pictures in order, so a
  // cell's index fits the viewer's list as well. Null means closed; 0 is the first picture, hence
  // the comparison with null below.
  const [opened, setOpened] = useState<number | null>(null);
  const pictures = attachments.filter(({ kind }) => kind === 'image');
  const isSingle = pictures.length === 1;
  // Only the last cell gets a count above zero: with four cells and six pictures, the one at index
  // 3 receives 6 - 4 = 2 and shows "+2". With exactly four pictures it receives 0 and looks like
  // the rest. A lone picture takes the full width and a height worked out from the picture itself.
  return (
    <Row wrap gap={space.xs} style={styles.gallery}>
      {pictures.slice(0, GALLERY.cells).map((picture, index) => (
        <Thumbnail
          key={index}
          url={picture.url}
          label={isSingle ? 'Open picture' : `Open picture ${index + 1} of ${pictures.length}`}
          width={isSingle ? GALLERY.width : GALLERY.cell}
          height={isSingle ? pictureHeight(picture) : GALLERY.cell}
          more={index === GALLERY.cells - 1 ? pictures.length - GALLERY.cells : 0}
          onPress={() => setOpened(index)}
        />
      ))}
      {attachments.map((file, index) => (file.kind === 'image' ? null : <AttachmentCard key={index} file={file} />))}
      {opened === null ? null : (
        <PictureViewer urls={pictures.map(({ url }) => url)} first={opened} onClose={() => setOpened(null)} />
      )}
    </Row>
  );
}

function Thumbnail({ url, label, width, height, more, onPress }: ThumbnailProps) {
  const { colors } = useAppTheme();
  const [hasFailed, setFailed] = useState(false);
  const box = [styles.box, { width, height, backgroundColor: colors.cardSurface }];
  // The last cell also opens the pictures that have no cell.
  if (hasFailed && more === 0) {
    // This branch takes the Picture off the screen, so clearing the flag mounts a new one, which
    // starts loading again. A further failure sets the flag once more and brings this box back.
    return (
      <Touchable
        label="Image failed to load. Tap to retry."
        onPress={() => setFailed(false)}
        style={[box, styles.failed, { borderColor: colors.overlayWhite }]}
      >
        <Icon name="image-outline" size={26} color="mutedText" />
        <AppText variant="caption" muted>
          Tap to retry
        </AppText>
      </Touchable>
    );
  }
  // An address that is not a web address is never given to Picture as a source. The cell keeps its
  // size and background either way, so the grid does not shift while pictures load.
  return (
    <Touchable label={label} onPress={onPress} style={box}>
      <Picture
        source={isWebAddress(url) ? url : null}
        contentFit="cover"
        transition={150}
        onError={() => setFailed(true)}
        style={StyleSheet.absoluteFill}
      />
      {more > 0 ? (
        <View style={[StyleSheet.absoluteFill, styles.box, { backgroundColor: colors.overlayDark }]}>
          <AppText variant="title" color="onPrimary">{`+${more}`}</AppText>
        </View>
      ) : null}
    </Touchable>
  );
}

/**
 * The box style also serves the "+N" layer, where it centres the number and repeats the rounded
 * corners.
 */
const styles = StyleSheet.create({
  gallery: { width: GALLERY.width },
  box: { alignItems: 'center', justifyContent: 'center', gap: space.xs, borderRadius: 10, overflow: 'hidden' },
  failed: { borderWidth: 1, borderStyle: 'dashed' },
});
