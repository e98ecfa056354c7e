/*
 * Draws a ball as one SVG on a 100 by 100 canvas, so the coordinates are fixed and only the outer
 * size changes. Later shapes cover earlier ones: shadow, body, rim light and shade, highlights,
 * the special mark, and the face on top. The body, the main highlight and the glow take their fill
 * from gradients defined at the start, which they find by id.
 */
import { memo } from 'react';
import Svg, { Circle, Defs, Ellipse, G, Path, RadialGradient, Stop } from 'react-native-svg';

import { darken, lighten, withAlpha } from '@/kit/theme/lighten';

type Props = {
  readonly color: string;
  readonly size: number;
  /** "none", "happy" or "surprised"; any other value draws the calm face. */
  readonly face?: string;
  readonly special?: 'none' | 'bomb' | 'rainbow' | 'glow';
  /**
   * The shadow lies inside the ball's own square, so turning it off doesn't change the layout.
   */
  readonly shadow?: boolean;
  /** Makes the SVG gradient ids unique among orbs that are on screen together. */
  readonly uid?: string;
  /**
   * The memo compares this array by reference, so a caller should keep one array and not build it
   * on each render.
   */
  readonly rainbow?: readonly string[];
};

/**
 * Besides the default colours, this sets the number of dots and their keys, also when a caller
 * passes other colours.
 */
const ORB_RAINBOW = ['#F0455A', '#F2B73A', '#3DD68C', '#34A8E8', '#A26BFF', '#FF7AB6'];
const INK = '#241830';
const LIGHT = '#FFFFFF';

/** A shiny ball. Memoised because boards render many in a loop, which the compiler doesn't memoise. */
export const GlossyOrb = memo(function GlossyOrb({
  color,
  size,
  face = 'none',
  special = 'none',
  shadow = true,
  uid = 'orb',
  rainbow = ORB_RAINBOW,
}: Props) {
  // The uid is part of each gradient's id and of each reference to it, so the two must change
  // together.
  return (
    <Svg height={size} viewBox="0 0 100 100" width={size}>
      <Defs>
        <RadialGradient cx="38%" cy="30%" fx="32%" fy="24%" id={`go-body-${uid}`} r="72%">
          <Stop offset="0" stopColor={lighten(color, 0.58)} />
          <Stop offset="0.46" stopColor={color} />
          <Stop offset="1" stopColor={darken(color, 0.24)} />
        </RadialGradient>
        <RadialGradient id={`go-spec-${uid}`}>
          <Stop offset="0" stopColor={LIGHT} stopOpacity={0.9} />
          <Stop offset="0.6" stopColor={LIGHT} stopOpacity={0.25} />
          <Stop offset="1" stopColor={LIGHT} stopOpacity={0} />
        </RadialGradient>
        {special === 'glow' ? (
          <RadialGradient id={`go-glow-${uid}`}>
            <Stop offset="0" stopColor={lighten(color, 0.5)} stopOpacity={0.9} />
            <Stop offset="0.7" stopColor={color} stopOpacity={0.25} />
            <Stop offset="1" stopColor={color} stopOpacity={0} />
          </RadialGradient>
        ) : null}
      </Defs>
      {shadow ? <Ellipse cx={51} cy={92} fill="rgba(0,0,0,0.22)" rx={28} ry={6} /> : null}
      <Circle cx={50} cy={50} fill={`url(#go-body-${uid})`} r={45} />
      <Path
        d="M84 66 A45 45 0 0 1 60 90"
        fill="none"
        stroke={withAlpha(lighten(color, 0.36), 0.55)}
        strokeLinecap="round"
        strokeWidth={4}
      />
      <Path d="M20 70 Q48 104 78 84" fill="none" stroke="rgba(0,0,0,0.16)" strokeLinecap="round" strokeWidth={5} />
      <Ellipse cx={37} cy={31} fill={`url(#go-spec-${uid})`} rx={17} ry={12} transform="rotate(-25 37 31)" />
      <Circle cx={32} cy={26} fill={LIGHT} opacity={0.92} r={4} />
      {special === 'bomb' ? <Bomb /> : null}
      {special === 'rainbow' ? <Rainbow colors={rainbow} /> : null}
      {special === 'glow' ? <Circle cx={50} cy={52} fill={`url(#go-glow-${uid})`} r={40} /> : null}
      {face === 'none' ? null : <Face mood={face} />}
    </Svg>
  );
});

/**
 * A dark disc dims the ball, a curved line rises from it as the fuse, and a five-pointed star at
 * its end is the spark.
 */
function Bomb() {
  return (
    <>
      <Circle cx={50} cy={52} fill="rgba(10,8,20,0.55)" r={30} />
      <Path d="M50 24 Q52 12 66 12" fill="none" stroke="#3A3550" strokeLinecap="round" strokeWidth={3.5} />
      <Path
        d="M66 4 L68.6 10.6 L76 11.2 L70.4 15.8 L72.2 23 L66 19 L59.8 23 L61.6 15.8 L56 11.2 L63.4 10.6 Z"
        fill="#FFD23D"
      />
    </>
  );
}

/**
 * Each dot is drawn 16 above the centre of the ring and then turned about it in steps of 60
 * degrees, so the dot at index 2 is turned by 120. Six dots close the circle. A shorter list of
 * colours repeats: with two, the dots alternate. The keys come from the default list, whose
 * colours are all different, while a caller's list may repeat one.
 */
function Rainbow({ colors }: { readonly colors: readonly string[] }) {
  return (
    <>
      {ORB_RAINBOW.map((dot, index) => (
        <G key={dot} rotation={index * 60} originX={50} originY={52}>
          <Circle cx={50} cy={36} fill={colors[index % colors.length]} opacity={0.95} r={6.5} />
        </G>
      ))}
      <Circle cx={50} cy={52} fill={LIGHT} opacity={0.85} r={7} />
    </>
  );
}

/**
 * The pupils and their glints are shifted to the right of the eyes' centres, so the ball looks
 * sideways. Surprise widens the eyes and opens the mouth to an oval. The other moods share one
 * curve, which is wider and deeper when happy: its lowest point is 5 below the corners, against
 * 3.5 for calm.
 */
function Face({ mood }: { readonly mood: string }) {
  return (
    <>
      {[40, 60].map((x) => (
        <G key={x}>
          <Circle cx={x} cy={50} fill={LIGHT} r={mood === 'surprised' ? 8 : 7} />
          <Circle cx={x + 1.5} cy={51} fill={INK} r={3.4} />
          <Circle cx={x + 3} cy={49} fill={LIGHT} r={1.3} />
        </G>
      ))}
      {mood === 'surprised' ? (
        <Ellipse cx={50} cy={67} fill={INK} rx={4} ry={5} />
      ) : (
        <Path
          d={mood === 'happy' ? 'M40 64 Q50 74 60 64' : 'M42 64 Q50 71 58 64'}
          fill="none"
          stroke={INK}
          strokeLinecap="round"
          strokeWidth={2.6}
        />
      )}
    </>
  );
}
