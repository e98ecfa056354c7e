import type { Limb, Pose } from './figure';

const { cos, sin, PI } = Math;

/** A leg through one stride, from the landing of its heel: swing, bend and tip. */
const STRIDE = [
  [36, 16, 4],
  [22, 52, -28],
  [-14, 30, -14],
  [-38, 24, 26],
  [-32, 82, 32],
  [0, 124, 26],
  [50, 114, 12],
  [62, 60, 0],
] as const;

/** `phase` is in strides: the first foot lands at 0, the second at 0.5. The body is lowest just after each landing. */
export function running(phase: number): Pose {
  const turn = 2 * PI * phase;
  const sink = cos(2 * (turn - PI / 4));
  const leg = (at: number): Limb => [stride(at, 0), stride(at, 1), 2, stride(at, 2)];
  const arm = (forward: number): Limb => [-6 + 58 * forward, 88 + 20 * forward, 20 - 8 * forward];
  const reach = cos(turn + 0.5);
  return {
    hip: [-0.03 * sin(turn + 0.6), 0.775 - 0.06 * sink, -0.06],
    tumble: [0, 7 * reach, -3 * sin(turn + 0.6)],
    chest: [17 + 3 * sink, -22 * reach, 5 * sin(turn + 0.6)],
    head: [-14 + 2 * sink, 12 * reach, -2 * sin(turn + 0.6)],
    legs: [leg(phase), leg(phase + 0.5)],
    arms: [arm(-reach), arm(reach)],
    wind: [62 + 12 * sink, phase],
    mood: 'keen',
  };
}

/** A smooth curve through the keys of the stride. */
function stride(phase: number, joint: 0 | 1 | 2): number {
  const at = (((phase % 1) + 1) % 1) * STRIDE.length;
  const key = (offset: number) => STRIDE.at((Math.floor(at) + offset) % STRIDE.length)?.[joint] ?? 0;
  const [a, b, c, d, t] = [key(-1), key(0), key(1), key(2), at % 1];
  return b + 0.5 * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
}

export const GREETING: Pose = {
  hip: [0.02, 0.775, 0],
  tumble: [0, -10, 2],
  chest: [-3, 4, -5],
  head: [-3, 6, 8],
  legs: [
    [4, 4, 9, 0],
    [0, 2, 4, -2],
  ],
  arms: [
    [-30, 80, 34],
    [18, 25, 128],
  ],
  wind: [16, 0.2],
  mood: 'happy',
};

/** One frame of an action: the hip's height and depth, the body's and the chest's pitch, legs, arms and wind. */
type Key = readonly [y: number, z: number, pitch: number, chest: number, Limb, Limb, Limb, Limb, lift: number];

/** The game moves the picture along the arc, so the feet stay near its lower edge: drive, rise, tuck, reach, land. */
// oxfmt-ignore
const JUMP: readonly Key[] = [
  [0.8, -0.04, 6, 4, [-24, 10, 3, 45], [62, 96, 4, 15], [95, 60, 22], [-55, 45, 24], 20],
  [0.74, -0.04, 2, 0, [-28, 48, 5, 45], [84, 118, 7, 20], [40, 35, 105], [-40, 30, 62], 14],
  [0.56, -0.08, 8, 14, [52, 138, 12, 30], [98, 128, 12, 20], [10, 30, 108], [-10, 30, 98], 60],
  [0.58, -0.08, 4, 14, [72, 128, 14, 20], [84, 92, 12, 10], [-10, 25, 112], [15, 25, 116], 112],
  [0.72, -0.08, 0, 10, [22, 86, 8, 25], [56, 38, 7, 10], [-25, 30, 92], [35, 35, 96], 135],
  [0.74, -0.06, 2, 16, [-6, 66, 4, 25], [40, 24, 4, 4], [25, 60, 52], [-25, 55, 52], 120],
];

/** Feet first on the back. The game holds the fourth frame; all of the first four fit under a vine or a beam. */
// oxfmt-ignore
const SLIDE: readonly Key[] = [
  [0.24, 0.1, -68, 0, [44, 66, 16, 30], [16, 6, 6, 0], [-24, 30, 40], [44, 50, 40], 0],
  [0.2, 0.16, -74, 2, [46, 72, 16, 36], [14, 4, 8, 6], [-16, 24, 52], [36, 50, 52], -20],
  [0.16, 0.2, -78, 4, [46, 76, 16, 40], [10, 4, 10, 12], [-16, 20, 58], [28, 45, 60], -40],
  [0.16, 0.22, -78, 3, [50, 80, 16, 42], [11, 2, 10, 14], [-14, 18, 62], [24, 42, 64], -60],
  [0.26, 0.1, -48, 14, [72, 88, 12, 20], [42, 22, 7, 0], [-26, 30, 44], [40, 60, 36], 40],
  [0.52, 0, -8, 24, [4, 96, 6, 30], [66, 84, 5, -8], [30, 80, 24], [-36, 70, 24], 55],
];

/** From behind a runner on its back is only a head, so here it sits on its heel and trails a hand. */
// oxfmt-ignore
const SKID: readonly Key[] = [
  [0.32, 0.1, -20, 0, [70, 96, 22, 10], [56, 14, 8, 0], [-20, 30, 46], [30, 50, 64], 80],
  [0.22, 0.2, -32, 0, [74, 84, 30, 20], [54, 8, 12, 6], [-24, 20, 52], [24, 44, 88], 100],
  [0.18, 0.26, -40, 0, [74, 76, 36, 30], [50, 4, 16, 12], [-24, 14, 56], [20, 40, 104], 90],
  [0.18, 0.28, -42, 0, [74, 76, 38, 30], [48, 2, 18, 14], [-24, 12, 58], [18, 40, 110], 100],
  [0.3, 0.14, -24, 12, [72, 96, 20, 10], [54, 22, 9, 0], [-26, 20, 44], [30, 60, 60], 70],
  [0.52, 0, -8, 24, [4, 96, 6, 30], [66, 84, 5, -8], [30, 80, 24], [-36, 70, 24], 55],
];

/** Thrown back by the blow, and down on the seat. */
// oxfmt-ignore
const FALL: readonly Key[] = [
  [0.8, 0.02, -8, -12, [-10, 40, 6, 25], [38, 30, 6, 0], [70, 30, 36], [55, 40, 44], 110],
  [0.88, -0.08, -22, -14, [26, 46, 12, 15], [58, 26, 12, 0], [50, 25, 92], [40, 30, 102], 60],
  [0.74, -0.16, -38, -6, [52, 30, 18, 5], [44, 56, 16, 10], [20, 30, 122], [30, 25, 114], 60],
  [0.42, -0.22, -42, 8, [70, 24, 22, -5], [58, 34, 22, 0], [0, 30, 96], [10, 30, 104], 120],
  [0.15, -0.26, -30, 16, [76, 20, 24, -10], [68, 14, 24, -10], [-30, 20, 54], [-24, 24, 58], 70],
  [0.16, -0.26, -14, 18, [78, 10, 24, -6], [88, 34, 22, 0], [-40, 10, 28], [-36, 12, 30], 8],
];

/** Pitched forward, flailing, and back into the stride. */
// oxfmt-ignore
const STUMBLE: readonly Key[] = [
  [0.76, -0.06, 12, 20, [-30, 40, 4, 30], [44, 30, 4, 0], [60, 40, 44], [20, 40, 54], 80],
  [0.68, -0.12, 26, 28, [-26, 60, 8, 30], [70, 62, 8, -20], [90, 20, 70], [-30, 20, 84], 90],
  [0.6, -0.16, 30, 30, [10, 100, 10, 30], [78, 84, 10, -32], [-30, 25, 96], [90, 20, 76], 70],
  [0.66, -0.12, 20, 24, [74, 72, 8, -10], [8, 44, 8, 0], [50, 30, 80], [-20, 30, 70], 50],
  [0.72, -0.08, 10, 18, [46, 48, 5, -12], [-24, 52, 5, 25], [-30, 60, 44], [46, 66, 40], 55],
  [0.76, -0.06, 2, 16, [0, 36, 3, -12], [30, 112, 3, 20], [20, 85, 24], [-20, 80, 24], 60],
];

const ACTIONS = { jump: JUMP, slide: SLIDE, fall: FALL, stumble: STUMBLE };
export type Action = keyof typeof ACTIONS;

export function acting(action: Action, fromBehind: boolean): Pose[] {
  const skids = fromBehind && action === 'slide';
  return (skids ? SKID : ACTIONS[action]).map(
    ([y, z, pitch, chest, firstLeg, secondLeg, firstArm, secondArm, lift], frame) => ({
      hip: [0, y, z],
      tumble: [pitch, skids ? -0.55 * pitch : 0, action === 'stumble' ? 9 * sin(1.5 * frame) : 0],
      chest: [chest, 0, 0],
      // The eyes stay on the way ahead, until the run is lost.
      head: action === 'fall' ? [4 * frame - 12, 0, 3 * frame] : [-0.55 * (pitch + chest), skids ? 0.4 * pitch : 0, 0],
      legs: [firstLeg, secondLeg],
      arms: [firstArm, secondArm],
      wind: [lift, frame / 5],
      mood: action === 'fall' || action === 'stumble' ? 'hurt' : 'keen',
    }),
  );
}

/** The golem lopes on bent legs with its fists wide. */
export function loping(phase: number): Pose {
  const turn = 2 * PI * phase;
  const leg = (raised: number): Limb => [34 + 36 * raised, 52 + 34 * raised, 14, -16];
  const arm = (raised: number): Limb => [22 + 38 * raised, 58 + 26 * raised, 40 + 8 * raised];
  return {
    hip: [0.07 * sin(turn), 0.76 + 0.06 * cos(2 * turn + 0.8), 0],
    tumble: [0, 0, -4 * sin(turn)],
    chest: [16, 12 * sin(turn), -3 * sin(turn)],
    head: [-14, -8 * sin(turn), 5 * sin(turn)],
    legs: [leg(sin(turn + 0.4)), leg(-sin(turn + 0.4))],
    arms: [arm(-sin(turn + 0.4)), arm(sin(turn + 0.4))],
    wind: [0, phase],
    mood: 'keen',
  };
}
