/*
 * Draws the still parts of the pool table in three layers: the wooden rails, the cloth and the
 * pockets. All three turn table units into pixels with pxPerUnit, so they line up only while the
 * caller gives them the same value. The rails' picture includes a margin around the felt, while
 * the cloth and the pockets are placed from the felt's own corner. The caller also sets the
 * stacking, because nothing here decides which layer lies on top.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, RadialGradient, Rect, Stop } from 'react-native-svg';

import { darken, lighten } from '@/kit/theme/lighten';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { ArtImage } from '@/play/art/ArtImage';
import { pieceArt } from '@/play/art/gameArt';

import { POCKET_DRAW_SCALE, pockets, TABLE_H, TABLE_W } from './engine';
import { LAYOUT } from './tableLayout';

type Props = { readonly pxPerUnit: number };

/** The inlaid sights of the rails, as shares of the felt's length and width; the middle has its pocket. */
const SIGHTS = { long: [1, 2, 3, 5, 6, 7].map((n) => n / 8), short: [1, 2, 3].map((n) => n / 4) };
/**
 * The place is in table units and grows with the felt, but the radius is in pixels, so the spot
 * stays 6 pixels wide at every table size.
 */
const HEAD_SPOT = { x: 0.22 * TABLE_W, y: TABLE_H / 2, radius: 3 };
const BRASS = '#C9973F';

/** The wooden rails, under the felt. */
export function Rails({ pxPerUnit }: Props) {
  const { poolRail, poolCue } = useAppTheme().colors;
  const { rail } = LAYOUT;
  const [feltWidth, feltHeight] = [TABLE_W * pxPerUnit, TABLE_H * pxPerUnit];
  // The margin is added on both sides, which puts the felt's corner at (rail, rail) in this
  // picture.
  const [width, height] = [feltWidth + 2 * rail, feltHeight + 2 * rail];
  // Each share gives two sights on opposite rails, halfway across the wood: 1/8 lies at rail +
  // feltWidth / 8, once at the top and once at the bottom.
  const sights = [
    ...SIGHTS.long.flatMap((at) => [rail / 2, height - rail / 2].map((cy) => ({ cx: rail + at * feltWidth, cy }))),
    ...SIGHTS.short.flatMap((at) => [rail / 2, width - rail / 2].map((cx) => ({ cx, cy: rail + at * feltHeight }))),
  ];
  // The second Rect is inset by 1 pixel, and its corner radius is 1 smaller too, so the light edge
  // stays parallel to the outer one.
  return (
    <Svg height={height} style={StyleSheet.absoluteFill} width={width}>
      <Defs>
        <LinearGradient id="rail-wood" x1="0" x2="0.3" y1="0" y2="1">
          <Stop offset="0" stopColor="#8A5430" />
          <Stop offset="0.5" stopColor={poolRail} />
          <Stop offset="1" stopColor={darken(poolRail, 0.12)} />
        </LinearGradient>
      </Defs>
      <Rect fill="url(#rail-wood)" height={height} rx={18} width={width} />
      <Rect
        fill="none"
        height={height - 2}
        rx={17}
        stroke={lighten(poolRail, 0.45)}
        strokeOpacity={0.4}
        width={width - 2}
        x={1}
        y={1}
      />
      {sights.map((sight) => (
        <Circle {...sight} fill={poolCue} key={`${sight.cx}-${sight.cy}`} opacity={0.8} r={1.7} />
      ))}
    </Svg>
  );
}

/** The cloth with its head spot. */
export function Cloth({ pxPerUnit }: Props) {
  const { poolFelt } = useAppTheme().colors;
  const { x, y, radius } = HEAD_SPOT;
  const lamp = (
    <Svg height="100%" width="100%">
      <Defs>
        <RadialGradient id="felt-lamp" r="70%">
          <Stop offset="0" stopColor="#1C8A5A" />
          <Stop offset="1" stopColor={darken(poolFelt, 0.15)} />
        </RadialGradient>
      </Defs>
      <Rect fill="url(#felt-lamp)" height="100%" width="100%" />
    </Svg>
  );
  // Without pointerEvents="none" the cloth would take touches meant for the view around it.
  return (
    <View aria-hidden pointerEvents="none" style={StyleSheet.absoluteFill}>
      <ArtImage contentFit="cover" fallback={lamp} height="100%" uri={pieceArt('duvo-vadod-felt')} width="100%" />
      <View style={[styles.spot, { left: x * pxPerUnit - radius, top: y * pxPerUnit - radius }]} />
    </View>
  );
}

/** The six pockets, over the balls: a ball that drops vanishes under its pocket. */
export function Pockets({ pxPerUnit }: Props) {
  const { poolPocket, poolRail } = useAppTheme().colors;
  return pockets().map(({ x, y, r }) => {
    // The scale changes only the drawing: capturePotted compares balls with the unscaled r.
    const radius = r * pxPerUnit * POCKET_DRAW_SCALE;
    const circle = { left: x * pxPerUnit - radius, top: y * pxPerUnit - radius, borderRadius: radius };
    const hole = <View style={[styles.hole, { borderRadius: radius }]} />;
    // The art is 4 pixels smaller than the pocket, which leaves room for the 2 pixel border on
    // each side.
    return (
      <View key={`${x}-${y}`} style={[styles.pocket, circle, { backgroundColor: poolPocket, borderColor: poolRail }]}>
        <ArtImage fallback={hole} height={2 * radius - 4} uri={pieceArt('duvo-vadod-pocket')} width={2 * radius - 4} />
      </View>
    );
  });
}

const styles = StyleSheet.create({
  spot: {
    position: 'absolute',
    width: 2 * HEAD_SPOT.radius,
    height: 2 * HEAD_SPOT.radius,
    borderRadius: HEAD_SPOT.radius,
    backgroundColor: 'rgba(255,255,255,0.18)',
  },
  pocket: { position: 'absolute', borderWidth: 2 },
  hole: { flex: 1, borderWidth: 2, borderColor: BRASS, backgroundColor: '#08050C' },
});
