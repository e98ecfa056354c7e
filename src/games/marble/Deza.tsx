/*
 * Shows the frog in one of four poses, as a picture if there is one and otherwise as an SVG
 * drawing. Deza builds the picture's name from the pose and hands the drawing over as the
 * fallback. The drawing takes its colours from the theme and its expression from a table of faces,
 * which both the mouth and the two eyes read.
 */
import Svg, { Circle, Defs, Ellipse, Path, RadialGradient, Stop } from 'react-native-svg';

import { darken, lighten, withAlpha } from '@/kit/theme/lighten';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { ArtImage } from '@/play/art/ArtImage';
import { charArt } from '@/play/art/gameArt';

/**
 * The pose type is derived from this list, and Shooter mounts one frog per entry. A new pose also
 * needs a row in FACES and takes its picture from the name deza- plus the pose.
 */
export const DEZA_POSES = ['idle', 'aim', 'cheer', 'oops'] as const;
export type DezaPose = (typeof DEZA_POSES)[number];

type Props = {
  readonly size: number;
  readonly pose?: DezaPose;
  /** Keeps gradient ids unique when several frogs are drawn. */
  readonly uid?: string;
};

/**
 * Values are in units of the 100 by 100 view box. The gaze shifts the pupil down from the eye's
 * centre, or up when negative, and pupil is its radius. Gaze plus pupil must stay below the eye's
 * radius of 11 to keep the pupil inside: aim gives 3 + 4 = 7.
 */
const FACES = {
  idle: { gaze: 1, pupil: 5, mouth: 'M38 62 Q50 73 62 62' },
  aim: { gaze: 3, pupil: 4, mouth: 'M47 64 Q50 70 53 64' },
  cheer: { gaze: 1, pupil: 5, mouth: 'M34 60 Q50 80 66 60 Q50 70 34 60 Z' },
  oops: { gaze: -1, pupil: 3.6, mouth: 'M40 66 Q50 60 60 66' },
} as const;

/**
 * Spread before a path's own props, so that the mouth can still replace the fill for the open
 * cheering smile.
 */
const LINE = { fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

/** The frog that shoots the marbles: its picture, or a drawing while there is none. */
export function Deza({ size, pose = 'idle', uid = 'deza' }: Props) {
  // Picture and drawing get the same size, so the layout is equal whichever one shows.
  return (
    <ArtImage
      fallback={<DrawnDeza pose={pose} size={size} uid={uid} />}
      height={size}
      pointerEvents="none"
      uri={charArt(`deza-${pose}`)}
      width={size}
    />
  );
}

/**
 * Required, because Deza has already filled in the defaults. Shapes are painted in order, from the
 * ground shadow up to the face, and size only scales the view box. The gradient ids carry uid,
 * since two drawings with equal ids could pick up each other's gradients.
 */
function DrawnDeza({ size, pose, uid }: Required<Props>) {
  const { dezaBody, dezaBelly, dezaCheek, dezaPupil, jungleGlow } = useAppTheme().colors;
  return (
    <Svg height={size} viewBox="0 0 100 100" width={size}>
      <Defs>
        <RadialGradient cx="40%" cy="32%" id={`zz-body-${uid}`} r="72%">
          <Stop offset="0" stopColor={lighten(dezaBody, 0.5)} />
          <Stop offset="0.5" stopColor={dezaBody} />
          <Stop offset="1" stopColor={darken(dezaBody, 0.22)} />
        </RadialGradient>
        <RadialGradient cx="40%" cy="32%" id={`zz-eyebump-${uid}`} r="72%">
          <Stop offset="0" stopColor={lighten(dezaBody, 0.55)} />
          <Stop offset="0.6" stopColor={dezaBody} />
          <Stop offset="1" stopColor={darken(dezaBody, 0.2)} />
        </RadialGradient>
      </Defs>
      <Ellipse cx={50} cy={94} fill="rgba(0,0,0,0.22)" rx={30} ry={5.5} />
      <Ellipse cx={50} cy={60} fill={`url(#zz-body-${uid})`} rx={40} ry={36} />
      <Path {...LINE} d="M86 64 A40 36 0 0 1 64 92" stroke={withAlpha(jungleGlow, 0.6)} strokeWidth={4} />
      <Ellipse cx={50} cy={70} fill={dezaBelly} opacity={0.92} rx={24} ry={18} />
      <Ellipse cx={22} cy={60} fill={dezaCheek} opacity={0.85} rx={7} ry={4.2} />
      <Ellipse cx={78} cy={60} fill={dezaCheek} opacity={0.85} rx={7} ry={4.2} />
      <Eye cx={32} pose={pose} uid={uid} />
      <Eye cx={68} pose={pose} uid={uid} />
      <Path
        {...LINE}
        d={FACES[pose].mouth}
        fill={pose === 'cheer' ? darken(dezaCheek, 0.1) : 'none'}
        stroke={dezaPupil}
        strokeWidth={2.8}
      />
    </Svg>
  );
}

/**
 * Paints the bump, the eye, the pupil and then a glint, each over the one before. The glint
 * follows the pupil, 2 units left of and above its centre: in the aim pose the pupil is at y 35
 * and the glint at 33. Aiming adds a brow and cheering a second glint.
 */
function Eye({ cx, pose, uid }: { readonly cx: number; readonly pose: DezaPose; readonly uid: string }) {
  const { dezaEye, dezaPupil } = useAppTheme().colors;
  const { gaze, pupil } = FACES[pose];
  return (
    <>
      <Circle cx={cx} cy={32} fill={`url(#zz-eyebump-${uid})`} r={16} />
      <Circle cx={cx} cy={32} fill={dezaEye} r={11} />
      <Circle cx={cx} cy={32 + gaze} fill={dezaPupil} r={pupil} />
      <Circle cx={cx - 2} cy={30 + gaze} fill={dezaEye} r={1.6} />
      {pose === 'aim' ? (
        <Path {...LINE} d={`M${cx - 11} 29 Q${cx} 23 ${cx + 11} 29`} stroke={dezaPupil} strokeWidth={2.4} />
      ) : null}
      {pose === 'cheer' ? <Circle cx={cx + 5} cy={26} fill="#FFFFFF" r={2} /> : null}
    </>
  );
}
