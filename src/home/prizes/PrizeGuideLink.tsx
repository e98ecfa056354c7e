/*
 * A small text link that opens the prize guide, for use wherever a prize split is shown. It also
 * holds the guide's route, which the guide screen uses as its canonical path, so the two stay
 * equal.
 */
import { router } from 'expo-router';
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { Touchable } from '@/kit/controls/Touchable';

type Props = {
  readonly label?: string;
  /** Runs before the guide opens, so that a sheet can close itself. */
  readonly onBefore?: () => void;
  /**
   * Shrinks the text and the icon; the touch area's minimum height stays the same.
   */
  readonly compact?: boolean;
};

export const PRIZE_GUIDE_ROUTE = '/user/prizes';

export function PrizeGuideLink({ label = 'How is this split?', onBefore, compact }: Props) {
  // `onBefore` is called but not awaited, so work it leaves running may finish after the
  // navigation starts.
  function open() {
    onBefore?.();
    router.push(PRIZE_GUIDE_ROUTE);
  }

  // The spoken label adds the destination, since the visible words alone do not say where the link
  // leads.
  return (
    <Touchable role="link" label={`${label} See how prizes and fees work`} onPress={open} style={styles.link}>
      <AppText weight="semiBold" size={compact ? 12 : 13} color="ctaText">
        {label}
      </AppText>
      <Icon name="chevron-forward" size={compact ? 13 : 15} color="ctaText" />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  link: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 2, minHeight: 24 },
});
