/*
 * Draws a runner as SVG shapes in a box of 100 by 100, without picture files. CodeRunner sends the
 * golem to a fixed drawing and the other characters to Figure, which takes colours and scale from
 * LOOKS and joint positions from a stance table. The view and pose choose the table, and the frame
 * chooses the stance in it. Nothing is kept between renders, so the caller must advance the frame
 * to make the legs move.
 */
import { StyleSheet } from 'react-native';
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';

export type Character = 'juni' | 'nova' | 'explorer' | 'golem';
export type RunnerView = 'side' | 'back';
export type CodePose = 'run' | 'jump' | 'slide' | 'crash' | 'hero';

type Props = {
  readonly character: Character;
  /**
   * Without a view the figure is drawn upright, as from behind.
   */
  readonly view?: RunnerView;
  readonly pose: CodePose;
  /** The step of the run, 0 to 3. */
  readonly frame?: number;
  /**
   * Mirrors the whole drawing, the golem included.
   */
  readonly flip?: boolean;
};

/** The colours of the pictures, and the figure's height in a box of 100. */
const LOOKS = {
  juni: { size: 0.68, skin: '#B8703F', head: '#33202E', top: '#FFB21E', legs: '#7A3FF2', trim: '#F5395F', pack: null },
  nova: {
    size: 0.88,
    skin: '#C4834F',
    head: '#F4F0FF',
    top: '#E4DCFA',
    legs: '#E4DCFA',
    trim: '#FF4FB0',
    pack: '#8350F2',
  },
  explorer: {
    size: 0.8,
    skin: '#9C5C34',
    head: '#33202E',
    top: '#F6E3B4',
    legs: '#5E8A4A',
    trim: '#F03A3A',
    pack: '#E0922C',
  },
} as const;

/** The hip's height, the body's lean, and the middle joint and end of two legs (from the hip) and two arms (from the shoulder). */
type Limb = readonly [x1: number, y1: number, x2: number, y2: number];
/**
 * Joint positions are in figure units before scaling, with y growing downwards, so a negative y
 * lies above the hip or shoulder.
 */
type Stance = readonly [hip: number, lean: number, Limb, Limb, Limb, Limb];

// oxfmt-ignore
const SIDE = {
  run: [
    [39, 10, [14, 12, 22, 31], [-6, 17, -25, 18], [-11, 8, -7, 19], [9, 9, 19, 2]],
    [36, 10, [10, 15, 6, 32], [4, 17, -12, 14], [-4, 13, 6, 17], [2, 13, 13, 11]],
  ],
  jump: [[32, 8, [17, 3, 12, 21], [9, 14, -7, 22], [10, -2, 19, -10], [-11, 3, -20, -3]]],
  slide: [[9, -78, [3, 18, 4, 36], [12, 13, 1, 29], [9, 8, 18, 4], [-2, 12, 2, 22]]],
  crash: [[8, -18, [17, -4, 34, -8], [15, -9, 30, -5], [-8, 10, -13, 22], [7, 10, 16, 16]]],
} as const satisfies Record<string, readonly Stance[]>;

// oxfmt-ignore
const UPRIGHT = {
  run: [
    [40, -2, [-6, 18, -6, 36], [7, 15, 7, 14], [-16, 9, -16, 17], [16, 9, 13, 6]],
    [37, 0, [-7, 17, -6, 33], [7, 16, 7, 23], [-16, 10, -15, 13], [16, 10, 15, 11]],
  ],
  jump: [[30, 0, [-10, 10, -8, 20], [10, 8, 8, 16], [-20, -2, -30, -8], [20, -2, 30, -8]]],
  slide: [[-6, 14, [-16, -8, -28, -12], [12, -10, 18, -6], [-20, 2, -30, -4], [18, 8, 26, 14]]],
  crash: [[8, 6, [-16, 0, -26, 2], [16, 0, 26, 2], [-17, 10, -22, 22], [17, 10, 22, 22]]],
  hero: [[40, 0, [-6, 18, -8, 36], [6, 18, 7, 36], [-17, 9, -19, 19], [19, -3, 27, -14]]],
} as const satisfies Record<string, readonly Stance[]>;

/** A runner drawn from a few lines, for as long as its pictures are missing. */
export function CodeRunner({ character, view, pose, frame = 0, flip = false }: Props) {
  return (
    <Svg height="100%" style={[StyleSheet.absoluteFill, flip && styles.mirrored]} viewBox="0 0 100 100" width="100%">
      {character === 'golem' ? <Golem /> : <Figure character={character} frame={frame} pose={pose} view={view} />}
    </Svg>
  );
}

/**
 * The golem is left out because it has no entry in `LOOKS`.
 */
type FigureProps = Pick<Props, 'view' | 'pose'> & { readonly character: keyof typeof LOOKS; readonly frame: number };

function Figure({ character, view, pose, frame }: FigureProps) {
  const { size, skin, head, top, legs, trim, pack } = LOOKS[character];
  const isSide = view === 'side' && pose !== 'hero';
  // `SIDE` has no hero stance, so a hero pose takes the upright table even when the view is from
  // the side.
  const stances: readonly Stance[] = isSide ? SIDE[pose] : UPRIGHT[pose];
  // The remainder lets two run stances serve four steps. For nova's run from behind at frame 3, 3
  // % 2 picks the second stance, the hip sits at 100 - 37 * 0.88 = 67.44, and the figure is
  // mirrored. A fractional frame finds no stance and falls back to the hero's.
  const [hip, lean, ...limbs] = stances[frame % stances.length] ?? UPRIGHT.hero[0];
  // From behind, the second half of the run is the first one mirrored.
  const across = !isSide && frame >= 2 ? -size : size;
  // The face and the pack's rectangle exclude each other: the pack shows only from behind.
  const showsFace = isSide || pose === 'hero';
  // The origin becomes the hip. SVG applies the list from right to left, so the lean comes before
  // the mirroring, and a mirrored step leans the other way.
  return (
    <G transform={`translate(50 ${100 - hip * size}) scale(${across} ${size}) rotate(${lean})`}>
      {limbs.map(([x1, y1, x2, y2], index) => {
        // The order in a stance matters: two legs from the hip, then two arms from a shoulder 21
        // units higher.
        const isLeg = index < 2;
        return (
          <G key={index} transform={`translate(0 ${isLeg ? 0 : -21})`}>
            <Path
              d={`M0 0L${x1} ${y1}L${x2} ${y2}`}
              fill="none"
              stroke={isLeg ? legs : skin}
              strokeLinecap="round"
              strokeLinejoin="round"
              strokeWidth={isLeg ? 9 : 6}
            />
            <Circle cx={x2} cy={y2} fill={isLeg ? (pack ?? trim) : skin} r={isLeg ? 5.5 : 4} />
          </G>
        );
      })}
      <Rect fill={top} height={29} rx={9} width={20} x={-10} y={-27} />
      {pack && !showsFace ? <Rect fill={pack} height={19} rx={4} width={18} x={-9} y={-23} /> : null}
      {character === 'juni' ? <Circle cx={-13} cy={-53} fill={head} r={8} /> : null}
      <Circle cy={-42} fill={head} r={17} />
      {showsFace ? (
        <G transform={`translate(${isSide ? 4 : 0} -38)`}>
          <Circle fill={skin} r={13} />
          <Circle cx={isSide ? 7 : 5} cy={-1} fill="#1E1020" r={2.4} />
          {isSide ? null : <Circle cx={-5} cy={-1} fill="#1E1020" r={2.4} />}
        </G>
      ) : null}
      <Path d="M-15 -48Q0 -54 15 -48" fill="none" stroke={trim} strokeLinecap="round" strokeWidth={4} />
    </G>
  );
}

/**
 * One fixed picture: pose, frame and view do not change it.
 */
function Golem() {
  return (
    <>
      <Path d="M36 58h12v24H33zM52 58h12l3 20H52zM8 48l14 4-3 18-15-3zM76 38h17v17H76z" fill="#5C5468" />
      <Path d="M32 32h36l-5 29H37zM18 28l16 2-2 12-9 12-14-4zM66 30l16-3 7 12H68zM40 18h20v18H40z" fill="#8F8794" />
      <Path d="M41 17h15v3H41zM19 27l13 1v4l-14-1zM68 28l13-2 2 4-15 2z" fill="#5FA83C" />
      <Path d="M42 24l6 2v3h-6zM58 24l-6 2v3h6z" fill="#FF3A22" />
      <Path d="M50 41l5 5-5 5-5-5zM44 33h12" fill="none" stroke="#FF7A24" strokeWidth={2} />
    </>
  );
}

const styles = StyleSheet.create({ mirrored: { transform: [{ scaleX: -1 }] } });
