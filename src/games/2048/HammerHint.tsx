/*
 * Shows a pill that tells the player how to aim the hammer and, once a line is picked, how to
 * clear it. Its polite live region lets Android's screen reader speak the new text without cutting
 * off other speech.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { GameText } from '@/play/kit/GameText';

import type { HammerAim, Orient } from './hammerDrag';

/**
 * The Confirm button uses these names too, in lower case for its label: "Confirm clear row".
 */
export const LINE_NAMES: Readonly<Record<Orient, string>> = { row: 'Row', col: 'Column' };

/**
 * The icon follows the orientation even before a line is picked; the words name it only
 * afterwards.
 */
export function HammerHint({ aim: { orient, isPicked } }: { readonly aim: HammerAim }) {
  const { colors } = useAppTheme();
  return (
    <View accessibilityLiveRegion="polite" pointerEvents="none" style={styles.pill}>
      <MaterialCommunityIcons
        color={colors.tilePowerupBadge}
        name={orient === 'row' ? 'swap-horizontal' : 'swap-vertical'}
        size={18}
      />
      <GameText style={styles.text}>
        {isPicked
          ? `${LINE_NAMES[orient]} selected — tap Confirm to clear it`
          : 'Drag across a row or down a column to select'}
      </GameText>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingVertical: 6,
    paddingHorizontal: 7,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(234,163,41,0.5)',
    backgroundColor: 'rgba(20,12,46,0.92)',
  },
  text: { flexShrink: 1, fontFamily: appFonts.poppins.semiBold, fontSize: 12, color: '#F4F0FF' },
});
