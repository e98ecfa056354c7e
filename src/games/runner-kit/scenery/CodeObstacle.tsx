/*
 * Draws obstacles as vector art in a 100 by 100 view box that stretches to the given width and
 * height. Each body polygon comes from the same outline that the collision rules use, so a changed
 * outline moves the drawn edge too, while the decoration on top has fixed coordinates and has to
 * be adjusted by hand. The helpers at the end build the gradients and turn outlines into SVG
 * points.
 */
import { useId } from 'react';
import Svg, { Defs, Ellipse, G, LinearGradient, Path, Polygon, RadialGradient, Stop } from 'react-native-svg';

import { OBSTACLE_OUTLINES, type Outline } from '@/games/runner-kit/rules/outlines';

type Props = { readonly kind: string; readonly width: number; readonly height: number };
/** Gradient names are global in a browser, so each drawing has its own. */
type Drawing = { readonly id: string };

/** The bodies are the outlines that collide, in a box of 100 with y downward. */
const BODIES = {
  log: pointsOf(OBSTACLE_OUTLINES.log),
  rock: pointsOf(OBSTACLE_OUTLINES.rock),
  vine: pointsOf(OBSTACLE_OUTLINES.vine),
};

// oxfmt-ignore
const LEAVES = [[14, 44], [30, 72], [48, 52], [60, 82], [86, 46], [76, 76], [22, 92], [52, 92], [80, 92]] as const;

/** A log, a rock or a vine, stretched over its box. */
export function CodeObstacle({ kind, width, height }: Props) {
  // Prefixes every gradient name and every `url(#…)` that refers to it; the two must match or the
  // fill is lost.
  const id = useId();
  // Any kind other than vine or rock is drawn as a log.
  const Obstacle = kind === 'vine' ? Vine : kind === 'rock' ? Rock : Log;
  return (
    <Svg height={height} preserveAspectRatio="none" viewBox="0 0 100 100" width={width}>
      <Obstacle id={id} />
    </Svg>
  );
}

function Log({ id }: Drawing) {
  // Paint order matters: the bark first, then moss along the top edge, then the cut end as three
  // nested ellipses. The grain lines start at x 36, just past the cut end, which reaches x 33 (20
  // + 13).
  return (
    <G strokeLinejoin="round">
      <Defs>
        {downward(`${id}bark`, ['#B4703A', '#824620', '#4C2410'])}
        {downward(`${id}moss`, ['#9BE04E', '#3E9A32'])}
        <RadialGradient id={`${id}wood`}>{stops(['#FFE2A8', '#E8B670', '#9A5C28'])}</RadialGradient>
      </Defs>
      <Polygon fill={`url(#${id}bark)`} points={BODIES.log} stroke="#2E1408" strokeWidth={2} />
      <Path
        d="M24 1H80Q84 7 80 11Q75 17 68 10Q61 18 53 11Q46 16 39 10Q31 16 24 8Z"
        fill={`url(#${id}moss)`}
        opacity={0.95}
      />
      <Ellipse cx={20} cy={50} fill={`url(#${id}wood)`} rx={13} ry={34} stroke="#2E1408" strokeWidth={2} />
      <Ellipse cx={20} cy={50} fill="none" rx={7.5} ry={20} stroke="#A8682E" strokeWidth={1.6} />
      <Ellipse cx={20} cy={50} fill="#8A4E20" rx={3} ry={8} />
      <Path d="M36 34Q60 38 84 34M36 66Q60 62 84 66" fill="none" opacity={0.7} stroke="#2E1408" strokeWidth={1.4} />
    </G>
  );
}

function Rock({ id }: Drawing) {
  // The outline is drawn twice: filled at the start, and as a bare stroke at the end, so that the
  // facets do not cover the edge line.
  return (
    <G strokeLinejoin="round">
      <Defs>{downward(`${id}stone`, ['#A2A8BC', '#4E5268'])}</Defs>
      <Polygon fill={`url(#${id}stone)`} points={BODIES.rock} />
      <Polygon fill="#D4D9E6" opacity={0.9} points="24,12 54,0 60,30 32,36" />
      <Polygon fill="#8A90A6" opacity={0.85} points="54,0 84,16 76,40 60,30" />
      <Path d="M14 100L0 66L2 48L32 36L28 100ZM86 100L98 70L100 52L76 40L72 100Z" fill="#41455C" opacity={0.85} />
      <Path d="M50 34L46 58L58 70" fill="none" opacity={0.6} stroke="#1E2032" strokeWidth={1.6} />
      <Polygon fill="none" points={BODIES.rock} stroke="#1E2032" strokeWidth={2} />
    </G>
  );
}

function Vine({ id }: Drawing) {
  // The curtain is translucent, so the scene shows through between the strands. The branch covers
  // the top down to y 13, where the strands begin, and the leaves come last to lie over them.
  return (
    <G strokeLinejoin="round">
      <Defs>
        {downward(`${id}curtain`, ['#063A1C', '#0A4A22'], [0.65, 0.45])}
        {downward(`${id}branch`, ['#A86634', '#4C2410'])}
        <LinearGradient id={`${id}leaf`} x1={0} x2={1} y1={0} y2={1}>
          {stops(['#B4F05A', '#2A9A38'])}
        </LinearGradient>
      </Defs>
      <Polygon fill={`url(#${id}curtain)`} points={BODIES.vine} />
      <Polygon fill={`url(#${id}branch)`} points="0,13 0,5 4,0 96,0 100,5 100,13" stroke="#2E1408" strokeWidth={2} />
      <Path
        d="M20 13Q12 34 20 54T22 95M52 13Q60 34 52 54T52 95M80 13Q72 34 80 54T80 95"
        fill="none"
        stroke="#46B440"
        strokeLinecap="round"
        strokeWidth={4}
      />
      {LEAVES.map(([x, y]) => (
        <Ellipse
          cx={x}
          cy={y}
          fill={`url(#${id}leaf)`}
          key={`${x},${y}`}
          rx={9}
          ry={5}
          stroke="#0A3A18"
          strokeWidth={1.4}
        />
      ))}
    </G>
  );
}

/** Plain functions, not components: on the phone a gradient reads its stops from its direct children. */
function downward(id: string, colors: readonly string[], opacities?: readonly number[]) {
  // With x fixed and y from 0 to 1, the gradient runs from the top of the filled shape to its
  // bottom.
  return (
    <LinearGradient id={id} x1={0} x2={0} y1={0} y2={1}>
      {stops(colors, opacities)}
    </LinearGradient>
  );
}

function stops(colors: readonly string[], opacities: readonly number[] = []) {
  // Spreads the colours evenly: three get offsets 0, 0.5 and 1. Pass at least two, since one would
  // divide 0 by 0, and no repeats within a gradient, since the colour is the key. A missing
  // opacity counts as 1.
  return colors.map((color, index) => (
    <Stop key={color} offset={index / (colors.length - 1)} stopColor={color} stopOpacity={opacities[index] ?? 1} />
  ));
}

function pointsOf(outline: Outline): string {
  // Scales a share of the box to 0–100 with two decimals, which also removes floating-point
  // residue from `1 - y`. The flip is needed because outlines have y upward: the point (0.25, 0.9)
  // becomes "25,10".
  const rounded = (value: number) => Math.round(value * 10_000) / 100;
  return outline.map(([x, y]) => `${rounded(x)},${rounded(1 - y)}`).join(' ');
}
