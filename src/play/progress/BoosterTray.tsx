/*
 * Draws a row of booster chips, each with an icon, a name and the number left. The tray keeps no
 * state: the caller passes the counts and the armed kind, and a press goes back through `onArm` or
 * `onFire`, depending on whether the booster needs a target. The tray itself doesn't lower a
 * count; a chip changes only when new props arrive.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ComponentProps } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { GameText } from '@/play/kit/GameText';
import { ThumbButton } from '@/play/kit/ThumbButton';

import type { BoosterCounts } from './boosterBag';
import { type BoosterKind, BOOSTERS } from './boosters';

type Props = {
  readonly kinds: readonly BoosterKind[];
  /**
   * A kind without an entry counts as 0.
   */
  readonly inventory: BoosterCounts;
  /**
   * Only marks the chip as selected. Pressing an armed chip calls `onArm` with the same kind
   * again, so the caller decides whether that disarms it.
   */
  readonly armed: BoosterKind | null;
  readonly onArm: (kind: BoosterKind) => void;
  /**
   * For boosters that need no target: the press itself is the use.
   */
  readonly onFire: (kind: BoosterKind) => void;
  /** For a tray over the play area: what a swipe does that begins on a chip. */
  readonly startDrag?: ComponentProps<typeof ThumbButton>['startDrag'];
  /**
   * Blocks every chip without greying it; only an empty stock changes the colours.
   */
  readonly disabled?: boolean;
  readonly compact?: boolean;
  /** The chips share the whole width. */
  readonly fill?: boolean;
  readonly style?: StyleProp<ViewStyle>;
};

/**
 * Replaces the booster's tint on a chip with none left. The chip is also drawn at half opacity, so
 * the icon's 0.45 ends up at about 0.22.
 */
const OUT = { icon: 'rgba(200,192,232,0.45)', label: 'rgba(200,192,232,0.55)', badge: 'rgba(120,112,150,0.6)' };

export function BoosterTray({
  kinds,
  inventory,
  armed,
  onArm,
  onFire,
  startDrag,
  disabled = false,
  compact = false,
  fill = false,
  style,
}: Props) {
  // Chips wrap onto further rows unless `fill` is set. Then they stay in one row with equal shares
  // of the width, and a name that doesn't fit is shrunk instead.
  return (
    <View style={[styles.tray, { flexWrap: fill ? 'nowrap' : 'wrap', gap: compact ? 6 : 10 }, style]}>
      {kinds.map((kind) => {
        // `targeted` selects the handler for the press: `onArm` if the player must still pick a
        // place, `onFire` otherwise.
        const { label, icon, tint, targeted } = BOOSTERS[kind];
        const count = inventory[kind] ?? 0;
        // An empty chip stays in the tray, disabled, so the others keep their places when a
        // booster runs out.
        const isOut = count <= 0;
        // Both the height and the least width of the badge: a single digit sits in a circle, and a
        // longer count widens it to a pill.
        const badge = compact ? 18 : 20;
        return (
          <ThumbButton
            actsOn="lift"
            isDisabled={disabled || isOut}
            isSelected={armed === kind}
            key={kind}
            label={`${label} booster, ${isOut ? 'none left' : `${count} left`}`}
            onPress={() => (targeted ? onArm : onFire)(kind)}
            startDrag={startDrag}
            style={[
              styles.chip,
              compact && styles.compact,
              fill && styles.share,
              armed === kind && { ...styles.armed, borderColor: tint, boxShadow: `0 0 12px ${tint}` },
              isOut && styles.out,
            ]}
          >
            <MaterialCommunityIcons color={isOut ? OUT.icon : tint} name={icon} size={compact ? 18 : 20} />
            <GameText
              adjustsFontSizeToFit={fill}
              numberOfLines={1}
              style={[styles.label, { fontSize: compact ? 12 : 13 }, isOut && { color: OUT.label }]}
            >
              {label}
            </GameText>
            <View style={[styles.badge, { minWidth: badge, height: badge, backgroundColor: isOut ? OUT.badge : tint }]}>
              <GameText style={styles.count}>{count}</GameText>
            </View>
          </ThumbButton>
        );
      })}
    </View>
  );
}

/**
 * Later styles override earlier ones in a chip's list: `compact` lowers the minimum height from 44
 * to 38, and `armed` replaces the background, while its border and glow take the booster's tint in
 * the component.
 */
const styles = StyleSheet.create({
  tray: { flexDirection: 'row', justifyContent: 'center', maxWidth: '100%' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 7,
    minHeight: 44,
    paddingHorizontal: 13,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(168,158,224,0.28)',
    backgroundColor: 'rgba(34,28,72,0.56)',
    boxShadow: '0 4px 10px rgba(8,4,24,0.35)',
    opacity: 1,
  },
  compact: { minHeight: 38, paddingHorizontal: 9, gap: 5 },
  share: { flex: 1 },
  armed: { backgroundColor: 'rgba(46,38,92,0.82)' },
  out: { opacity: 0.5 },
  label: { flexShrink: 1, fontFamily: appFonts.poppins.semiBold, color: '#EFE9FF' },
  badge: { alignItems: 'center', justifyContent: 'center', borderRadius: 10, paddingHorizontal: 4 },
  count: { fontFamily: appFonts.poppins.extraBold, fontSize: 11, lineHeight: 14, color: '#1B1140' },
});
