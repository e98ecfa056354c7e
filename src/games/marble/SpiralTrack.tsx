/*
 * Paints the fixed scenery of the stage: a glow with dashed rings around the pivot, the spiral
 * groove and the pit where the path ends. The engine gives the path in shares of the side, and
 * everything is multiplied by the side when drawn, so the scenery matches the chain at any size.
 * The pit's rim is a separate plain view over the drawing, and only its colour depends on danger.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, Polyline, RadialGradient, Stop } from 'react-native-svg';

import { lighten } from '@/kit/theme/lighten';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { MARBLE_D, PATH, PATH_LENGTH, PIVOT, pointAt } from './engine';

/** The radius as a share of the side, and the opacity. */
const RINGS = [
  [0.46, 0.12],
  [0.32, 0.16],
  [0.18, 0.2],
] as const;
/**
 * The pit lies at the very end of the path and is a little narrower in radius than one marble's
 * diameter. Position and radius are shares of the side, worked out once when the module loads.
 */
const PIT = { ...pointAt(PATH_LENGTH), radius: 0.95 * MARBLE_D };
/**
 * No fill, because a filled polyline would close the spiral into a solid shape. Round caps and
 * joins hide the corners between its points.
 */
const ROUND = { fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

/** The stage's background: its glow, the spiral and the pit at its end. It renders again only when resized. */
export function SpiralTrack({ side }: { readonly side: number }) {
  const { jungleDeep, jungleMid, jungleGlow, jungleCyan, jungleVine } = useAppTheme().colors;
  const m = MARBLE_D * side;
  const pivot = { cx: PIVOT.u * side, cy: PIVOT.v * side };
  // Every fourth point is enough for a smooth line and keeps the string short. One decimal has the
  // same purpose: u = 0.5 at side 300 becomes 150.0.
  const points = PATH.pts
    .filter((_, index) => index % 4 === 0)
    .map(({ u, v }) => `${(u * side).toFixed(1)},${(v * side).toFixed(1)}`)
    .join(' ');
  // Four strokes follow the same points, and later ones cover earlier ones, so their order makes
  // the groove. With m at 20 the widths are 25 for the vine edge, 23 for the glowing rim, 20 for
  // the dark bed and 2 for the centre line. The bed is exactly one marble wide. The pit is painted
  // last, over the end of the spiral.
  return (
    <Svg height={side} style={StyleSheet.absoluteFill} width={side}>
      <Defs>
        <RadialGradient id="arenaGlow">
          <Stop offset="0" stopColor={lighten(jungleMid, 0.22)} stopOpacity={0.95} />
          <Stop offset="0.42" stopColor={jungleMid} stopOpacity={0.7} />
          <Stop offset="0.78" stopColor={jungleDeep} stopOpacity={0.55} />
          <Stop offset="1" stopColor={jungleDeep} stopOpacity={0} />
        </RadialGradient>
        <RadialGradient id="pitGlow">
          <Stop offset="0" stopColor={jungleDeep} />
          <Stop offset="0.7" stopColor={jungleMid} stopOpacity={0.9} />
          <Stop offset="1" stopColor={jungleGlow} stopOpacity={0.2} />
        </RadialGradient>
      </Defs>
      <Circle {...pivot} fill="url(#arenaGlow)" r={0.52 * side} />
      {RINGS.map(([radius, opacity]) => (
        <Circle
          {...pivot}
          fill="none"
          key={radius}
          opacity={opacity}
          r={radius * side}
          stroke={jungleCyan}
          strokeDasharray="2 9"
        />
      ))}
      <Polyline {...ROUND} opacity={0.28} points={points} stroke={jungleVine} strokeWidth={1.25 * m} />
      <Polyline {...ROUND} opacity={0.3} points={points} stroke={jungleGlow} strokeWidth={m + 3} />
      <Polyline {...ROUND} opacity={0.92} points={points} stroke={jungleDeep} strokeWidth={m} />
      <Polyline {...ROUND} opacity={0.55} points={points} stroke={jungleGlow} strokeWidth={2} />
      <Circle cx={PIT.u * side} cy={PIT.v * side} fill="url(#pitGlow)" r={PIT.radius * side} />
      <Circle cx={PIT.u * side} cy={PIT.v * side} fill="#010806" opacity={0.85} r={0.78 * PIT.radius * side} />
    </Svg>
  );
}

/** The pit's rim, which warns when the chain comes near. */
export function PitRing({ side, isInDanger }: { readonly side: number; readonly isInDanger: boolean }) {
  const { gem1, jungleCyan } = useAppTheme().colors;
  // One pixel more than the pit. The 2 px border is drawn inside the view's box, so it straddles
  // the pit's edge: a pit of radius 20 gets a ring from 19 to 21.
  const radius = PIT.radius * side + 1;
  const circle = { left: PIT.u * side - radius, top: PIT.v * side - radius, width: 2 * radius, height: 2 * radius };
  // A border radius of half the box's width turns the square into a circle.
  return <View style={[styles.ring, circle, { borderRadius: radius, borderColor: isInDanger ? gem1 : jungleCyan }]} />;
}

const styles = StyleSheet.create({ ring: { position: 'absolute', borderWidth: 2, opacity: 0.8 } });
