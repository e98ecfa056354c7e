/*
 * Draws the king in one of four poses. With a content host set, the picture for the pose is
 * requested and a vector drawing goes along as its fallback; without a host there is no address,
 * which leaves the drawing. The drawing works in a fixed square of 100 units whatever the size on
 * screen, so widths meant in screen points are converted first. The face takes its brows, eyes and
 * mouth from one table of poses.
 */
import Svg, { Circle, ClipPath, Defs, Ellipse, G, Path, Rect } from 'react-native-svg';

import { AUDIO_CDN_BASE } from '@/core/settings/settings';
import { darken, lighten } from '@/kit/theme/lighten';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { ArtImage } from '@/play/art/ArtImage';

/**
 * The poses are the keys of `FACES`, so the table decides which ones exist. The same key is part
 * of the picture's file name, so a new pose needs a picture on the host as well.
 */
type Pose = keyof typeof FACES;
type Props = { readonly pose: Pose; readonly size?: number };

/**
 * The lower half of a disc: a straight upper lip from x 41.6 to 58.4, closed by an arc of radius
 * 8.4. The lip is 16.8 wide, exactly the diameter, so moving one end means changing the radius
 * too.
 */
const OPEN_MOUTH = { mouth: 'M41.6 58.7H58.4A8.4 8.4 0 0 1 41.6 58.7Z', isOpen: true };

/** In a square of 100, where the head is 56 wide. `brow` turns the right brow clockwise, in degrees. */
const FACES = {
  idle: { brow: 0, eye: 1, mouth: 'M43.8 63.7Q50 70.5 56.2 63.7', isOpen: false },
  wave: { brow: -10, eye: 1, ...OPEN_MOUTH },
  cheer: { brow: -10, eye: 1, ...OPEN_MOUTH },
  worried: { brow: 16, eye: 1.2, mouth: 'M46 65.4a4 1.9 0 1 0 8 0a4 1.9 0 1 0 -8 0Z', isOpen: false },
} as const;

const PAINT = { robe: '#7032E2', fur: '#F3EFE6', skin: '#F4C9A0', jewel: '#E0457B' } as const;
/**
 * A star with its four tips 1 unit from the origin, so the scale in a transform is its radius in
 * the drawing: `scale(10)` puts the tips 10 units from the centre.
 */
const SPARKLE = 'M0 -1L0.3 -0.3L1 0L0.3 0.3L0 1L-0.3 0.3L-1 0L-0.3 -0.3Z';

/** The king: his picture from the content host, or a drawing when there is none. */
export function DoruZez({ pose, size = 72 }: Props) {
  return (
    <ArtImage
      fallback={<DrawnKing pose={pose} size={size} />}
      height={size}
      pointerEvents="none"
      showFallbackWhileLoading={false}
      transition={150}
      uri={AUDIO_CDN_BASE ? `${AUDIO_CDN_BASE}/games/characters/doruzez-${pose}.png` : null}
      width={size}
    />
  );
}

/**
 * The order of the shapes is their stacking: glow, robe, collar and face, then the crown over the
 * top of the head. The head's circle begins at y 29, where the crown's band begins too, so moving
 * one without the other opens a gap or hides the brows.
 */
function DrawnKing({ pose, size }: Required<Props>) {
  const { cta } = useAppTheme().colors;
  // Drawing units for one screen point, about 1.39 at the default size of 72. `size` must be above
  // 0.
  const point = 100 / size;
  return (
    <Svg height={size} viewBox="0 0 100 100" width={size}>
      <Circle cx={50} cy={55} fill="rgba(233,185,73,0.16)" r={42} />
      <Path
        d="M10 100V98Q10 68 40 68H60Q90 68 90 98V100Z"
        fill={PAINT.robe}
        stroke={lighten(PAINT.robe, 0.2)}
        strokeWidth={point}
      />
      <Rect fill={PAINT.fur} height={10} rx={5} width={60} x={20} y={68} />
      {[25, 50, 75].map((cx) => (
        <Circle cx={cx} cy={73} fill="rgba(60,42,26,0.5)" key={cx} r={1.5} />
      ))}
      <Face point={point} pose={pose} />
      <Path d="M23 30L32 15.4L41 30L50 11L59 30L68 15.4L77 30Z" fill={cta} />
      <Circle cx={32} cy={14} fill={lighten(cta, 0.25)} r={3.6} />
      <Circle cx={68} cy={14} fill={lighten(cta, 0.25)} r={3.6} />
      <Circle cx={50} cy={9} fill={PAINT.jewel} r={3.6} />
      <Rect fill={darken(cta, 0.2)} height={6.7} rx={2} width={54} x={23} y={29} />
      <Circle
        cx={50}
        cy={32.4}
        fill={PAINT.jewel}
        r={3.9}
        stroke={lighten(PAINT.jewel, 0.3)}
        strokeWidth={1.5 * point}
      />
      {pose === 'cheer' ? (
        <>
          <Path d={SPARKLE} fill={cta} transform="translate(88 12) scale(10)" />
          <Path d={SPARKLE} fill={lighten(cta, 0.2)} transform="translate(8.5 24.5) scale(6.5)" />
        </>
      ) : null}
    </Svg>
  );
}

/** `point` is one point of the screen in the drawing's units: eyes, brows and mouth never get thinner than can be seen. */
function Face({ pose, point }: { readonly pose: Pose; readonly point: number }) {
  const { brow, eye, mouth, isOpen } = FACES[pose];
  // The eye's radius, at least 2 screen points. At size 72 it stays 4.2, since 2 points are only
  // 2.78 units; at size 40 a point is 2.5 units, so it grows to 5.
  const unit = Math.max(2 * point, 4.2);
  // The clip is needed because the fur ellipse reaches down to y 87.2 while the head ends at y 85;
  // without it the fur would stick out under the chin.
  return (
    <>
      <Defs>
        <ClipPath id="king-head">
          <Circle cx={50} cy={57} r={28} />
        </ClipPath>
      </Defs>
      <Circle cx={50} cy={57} fill={PAINT.skin} r={28} stroke={darken(PAINT.skin, 0.18)} strokeWidth={point} />
      <G clipPath="url(#king-head)">
        <Ellipse cx={50} cy={73.2} fill={PAINT.fur} rx={21.8} ry={14} />
      </G>
      {[-1, 1].map((side) => {
        // The eyes stay 10 units apart whatever their radius, because a larger one also moves each
        // centre outward: 4.2 puts the centres at 40.8 and 59.2.
        const x = 50 + side * (5 + unit);
        // `side` mirrors the brow's turn as well as its place, so 16 raises both inner ends and
        // -10 raises both outer ends. The eye's centre moves down by its own half height, which
        // keeps the upper edge at y 47.5: the worried eye grows downward, not into the brow.
        return (
          <G key={side}>
            <Path
              d="M-4.5 0H4.5"
              stroke="#6B4A2A"
              strokeLinecap="round"
              strokeWidth={Math.max(2 * point, 3.1)}
              transform={`translate(${50 + side * 10.6} 42.8) rotate(${side * brow})`}
            />
            <Ellipse cx={x} cy={47.5 + unit * eye} fill="#3A2A1A" rx={unit} ry={unit * eye} />
            <Circle cx={x + 0.35 * unit} cy={47.5 + 0.65 * unit} fill="#FFFFFF" opacity={0.9} r={0.4 * unit} />
            <Ellipse cx={50 + side * 17.4} cy={60} fill="rgba(224,107,123,0.45)" rx={5} ry={3.1} />
          </G>
        );
      })}
      <Path
        d={mouth}
        fill={isOpen ? '#9E3B2E' : 'none'}
        stroke="#7A3B2A"
        strokeLinecap="round"
        strokeWidth={Math.max(1.5 * point, 2.2)}
      />
    </>
  );
}
