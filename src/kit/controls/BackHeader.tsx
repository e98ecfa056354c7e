import type { Href } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { space } from '@/kit/theme/tokens';

import { AppText } from './AppText';
import { IconButton } from './IconButton';
import { Row } from './Row';
import { Touchable } from './Touchable';
import { useHierarchicalBack } from './useHierarchicalBack';

type Props = {
  readonly title: string;
  readonly subtitle?: string;
  /** Where back leads when there is no history. */
  readonly fallbackHref: Href;
  /** Replaces the back button's action, for a screen with steps. */
  readonly onBack?: () => void;
  /** 'close' shows a cross, for a view that is dismissed; 'none' suits a result that has its own buttons. */
  readonly button?: 'back' | 'close' | 'none';
  /** Makes the title a button. */
  readonly titleAction?: { readonly label: string; readonly onPress: () => void };
  /** A button at the right end. */
  readonly trailing?: ReactNode;
};

const BUTTON = 40;
const BUTTON_LOOKS = {
  back: { icon: 'chevron-back', label: 'Back' },
  close: { icon: 'close', label: 'Close' },
} as const;

/** The header of a screen inside a stack: a round back button and the title in the middle. */
export function BackHeader({ title, titleAction, subtitle, fallbackHref, onBack, button = 'back', trailing }: Props) {
  const back = useHierarchicalBack(fallbackHref);
  const texts = (
    <>
      <AppText variant="heading" header center numberOfLines={subtitle ? 1 : 2}>
        {title}
      </AppText>
      {subtitle ? (
        <AppText variant="caption" muted center numberOfLines={1}>
          {subtitle}
        </AppText>
      ) : null}
    </>
  );
  return (
    <Row style={styles.header}>
      {button === 'none' ? (
        <View style={styles.end} />
      ) : (
        <IconButton {...BUTTON_LOOKS[button]} size={BUTTON} filled onPress={onBack ?? back} />
      )}
      {titleAction ? (
        <Touchable {...titleAction} style={styles.title}>
          {texts}
        </Touchable>
      ) : (
        <View style={styles.title}>{texts}</View>
      )}
      <View style={styles.end}>{trailing}</View>
    </Row>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: 60, paddingHorizontal: space.gutter },
  title: { flex: 1 },
  end: { minWidth: BUTTON, alignItems: 'flex-end' },
});
