/*
 * Shows the level number and one chip for each candy order. A chip takes its tint, picture and
 * spoken name from the order's colour number, and its count and bar from the cleared and target
 * numbers. A filled order also gets a tinted cover and a check mark.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { Icon } from '@/kit/controls/Icon';
import { withAlpha } from '@/kit/theme/lighten';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { ArtImage } from '@/play/art/ArtImage';
import { pieceArt } from '@/play/art/gameArt';
import { GameText } from '@/play/kit/GameText';

import { candyArtName, candyOf, dotColor } from './candies';
import type { CandyOrder } from './engine';
import { Glass } from './Glass';
import { font, palette, radius, text } from './tokens';

type Props = {
  /** Counted from 1. */
  readonly level: number;
  /**
   * Needs a different colour in each order, since the colour is the list key.
   */
  readonly orders: readonly CandyOrder[];
};

/**
 * 68 of 255, an opacity of about 0.27.
 */
const GLOW_ALPHA = 0x44 / 255;

/** The level, and the candies that it asks for. */
export function OrderPanel({ level, orders }: Props) {
  return (
    <Glass style={styles.panel}>
      <LinearGradient accessible aria-label={`Level ${level}`} colors={palette.magenta} role="img" style={styles.tag}>
        <GameText style={[text.chipCap, { color: palette.ink }]}>LEVEL</GameText>
        <GameText style={styles.level}>{level}</GameText>
      </LinearGradient>
      {orders.map((order) => (
        <OrderChip {...order} key={order.color} />
      ))}
    </Glass>
  );
}

/**
 * The chip is one element for a screen reader, which reads its label instead of the separate
 * texts. The cover and the badge are siblings of the glass and come after it, so they lie over the
 * whole chip.
 */
function OrderChip({ color, cleared, target }: CandyOrder) {
  const tint = dotColor(color, useAppTheme().colors);
  const { key, spoken } = candyOf(color);
  // A link can clear more than the order still needs. With 14 cleared of 12 the chip shows 12, and
  // the bar stops at 100%. With 5 of 12 the bar is about 42% wide. The target must be above zero,
  // because the width is divided by it.
  const count = Math.min(cleared, target);
  return (
    <View accessible aria-label={`Order of ${spoken}: ${count} of ${target}`} role="img" style={styles.order}>
      <Glass fill={palette.glassStrong} radius={radius.oc} rim={false} style={styles.chip}>
        <LinearGradient colors={[withAlpha(tint, GLOW_ALPHA), withAlpha(tint, 0)]} style={styles.cover} />
        <ArtImage
          fallback={<View style={[styles.dot, { backgroundColor: tint }]} />}
          height={32}
          recyclingKey={`order-${key}`}
          uri={pieceArt(candyArtName(color))}
          width={32}
        />
        <GameText style={styles.count}>
          {count}
          <GameText style={styles.target}>{`/${target}`}</GameText>
        </GameText>
        <View style={styles.track}>
          <LinearGradient
            colors={[palette.ink, tint]}
            end={{ x: 1, y: 0 }}
            start={{ x: 0, y: 0 }}
            style={[styles.progress, { width: `${(100 * count) / target}%` }]}
          />
        </View>
      </Glass>
      {cleared >= target ? (
        <>
          <View style={[styles.cover, styles.done]} />
          <LinearGradient colors={palette.good} style={styles.badge}>
            <Icon color={palette.ink} name="checkmark-sharp" size={15} />
          </LinearGradient>
        </>
      ) : null}
    </View>
  );
}

/**
 * The fallback dot is 26 wide with a margin of 3 on each side, which makes the 32 of the picture,
 * so the chip keeps its size when one replaces the other. The empty shadow list on the chip
 * removes the shadow that the glass would give it.
 */
const styles = StyleSheet.create({
  panel: { flexDirection: 'row', gap: 6, padding: 6 },
  tag: { width: 54, alignItems: 'center', justifyContent: 'center', borderRadius: 14 },
  level: { fontFamily: font.display, fontSize: 24, lineHeight: 30, color: palette.ink },
  order: { flex: 1 },
  chip: { alignItems: 'center', paddingTop: 3, paddingBottom: 6, paddingHorizontal: 8, boxShadow: [] },
  cover: { ...StyleSheet.absoluteFill, borderRadius: radius.oc },
  dot: { width: 26, height: 26, margin: 3, borderRadius: 13 },
  count: { fontFamily: font.display, fontSize: 13, lineHeight: 17, color: palette.ink },
  target: { fontFamily: font.body, color: palette.inkDim },
  track: { alignSelf: 'stretch', height: 4, borderRadius: 2, backgroundColor: 'rgba(255,255,255,0.16)' },
  progress: { height: 4, borderRadius: 2 },
  done: { borderWidth: 2, borderColor: palette.done, backgroundColor: withAlpha(palette.done, 0.3) },
  badge: {
    position: 'absolute',
    top: -8,
    right: -6,
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
  },
});
