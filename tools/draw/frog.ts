/*
 * Models a frog from balls and rods and turns it into a picture for one of four poses. A pose
 * holds only the numbers that differ; `frog` builds the parts from them, and `frogPicture` has
 * them photographed and adds the shadow and extras. Shapes are placed in the units of the frame,
 * but the shadow and the glints in pixels.
 */
import { drawing, photo } from './paint';
import { glint, glow } from './scenery';
import { ball, cut, melt, place, type Point, rod, type Solid } from './solids';
import type { Material, Part } from './studio';

/** The marble shooter seen from above, its mouth at the top, in a frame two units wide. */

export const FROG_SIDE = 384;

type Pose = {
  /** Of a cheek and of a pupil. */
  readonly cheek: number;
  readonly pupil: number;
  /** How far the lids come over the eyes, from 0 to 1. */
  readonly lids: number;
  /** Where the right hand and foot are; the left ones mirror them. */
  readonly hand: readonly [x: number, y: number];
  readonly foot: readonly [x: number, y: number];
};

const FROG_POSES = {
  idle: { cheek: 0.17, pupil: 0.095, lids: 0.12, hand: [0.66, 0.08], foot: [0.66, -0.66] },
  aim: { cheek: 0.25, pupil: 0.075, lids: 0.62, hand: [0.66, -0.04], foot: [0.6, -0.7] },
  cheer: { cheek: 0.2, pupil: 0.11, lids: 0, hand: [0.76, 0.46], foot: [0.76, -0.72] },
  oops: { cheek: 0.14, pupil: 0.05, lids: 0, hand: [0.76, -0.06], foot: [0.5, -0.8] },
} as const satisfies Record<string, Pose>;

const SKIN: Material = { colour: '#52D468', rough: 0.3, glow: 0.2 };
const LIMB: Material = { colour: '#41BE5B', rough: 0.35, glow: 0.2 };
const SPOT: Material = { colour: '#1B7F4E', rough: 0.35 };
const PALE: Material = { colour: '#CFF5D8', rough: 0.4 };

const at = (radius: number, point: Point) => place(ball(radius), point);
/**
 * Calls `make` for the left side with -1 and for the right with 1; multiplying x by `side` mirrors
 * a shape.
 */
const pair = <T>(make: (side: number) => T[]) => [-1, 1].flatMap(make);

/** Three toes that fan out from a point, around the given direction in radians. */
function toes(x: number, y: number, heading: number): Part[] {
  // The outer toes turn 0.7 radians, about 40 degrees, to either side of the heading, which counts
  // from the x axis towards y.
  return [-0.7, 0, 0.7].flatMap((turn): Part[] => {
    const tip: Point = [x + 0.15 * Math.cos(heading + turn), y + 0.15 * Math.sin(heading + turn), -0.2];
    return [
      [rod([x, y, -0.2], tip, 0.045, 0.03), LIMB],
      [at(0.048, tip), PALE],
    ];
  });
}

function frog({ cheek, pupil, lids, hand, foot }: Pose): Part[] {
  // Body, head, eye sockets and cheeks melt into one solid, so no seams show between them and a
  // larger cheek swells smoothly out of the face.
  const trunk: Solid = melt(
    0.2,
    at(0.43, [0, -0.26, -0.06]),
    rod([-0.14, -0.1, -0.14], [0.14, -0.1, -0.14], 0.36),
    rod([-0.14, 0.33, -0.02], [0.14, 0.33, -0.02], 0.35),
    ...pair((side) => [at(0.17, [side * 0.27, 0.3, 0.24]), at(cheek, [side * 0.38, 0.36, -0.06])]),
  );
  // Cuts a hollow into the top of the head down to y 0.59; the dark red rod below shows inside it.
  const mouth = at(0.23, [0, 0.82, 0.1]);
  // A larger pupil sits deeper, so its front stays near z 0.55 and just clears the eye. A lid is a
  // ball of skin that moves up and forward over the eye as `lids` grows. Toes repeat the end point
  // of their limb, including the 0.85 on the foot, and come off if only one is changed.
  return [
    [cut(trunk, mouth, 0.07), SKIN],
    [rod([-0.1, 0.58, -0.04], [0.1, 0.58, -0.04], 0.15), { colour: '#B0305A', rough: 0.3 }],
    [at(0.2, [0, -0.2, 0.19]), SPOT],
    [at(0.16, [0, -0.47, 0.165]), SPOT],
    ...pair((side): Part[] => [
      [at(0.15, [side * 0.19, -0.3, 0.175]), SPOT],
      [at(0.17, [side * 0.27, 0.33, 0.35]), { colour: '#FFFFFF', rough: 0.2, glow: 0.25 }],
      [at(pupil, [side * 0.255, 0.385, 0.535 - 0.85 * pupil]), { colour: '#241830', rough: 0.1 }],
      [at(0.185, [side * (0.275 - 0.03 * lids), 0.24 + 0.05 * lids, 0.29 + 0.085 * lids]), SKIN],
      [at(0.085, [side * (0.37 + 0.5 * cheek), 0.44, 0.12]), { colour: '#FF9FB8', rough: 0.5 }],
      [rod([side * 0.3, -0.02, -0.14], [side * hand[0], hand[1], -0.2], 0.13, 0.07), LIMB],
      ...toes(side * hand[0], hand[1], Math.PI / 2 - side * 0.7),
      [
        melt(
          0.05,
          rod([side * 0.24, -0.5, -0.1], [side * 0.58, -0.3, -0.08], 0.19, 0.13),
          rod([side * 0.58, -0.3, -0.14], [side * foot[0] * 0.85, foot[1], -0.2], 0.11, 0.06),
        ),
        LIMB,
      ],
      ...toes(side * foot[0] * 0.85, foot[1], -Math.PI / 2 + side * 1.1),
    ]),
  ];
}

export async function frogPicture(name: keyof typeof FROG_POSES): Promise<string> {
  const drop: Part[] = [
    [rod([0.62, 0.6, 0.3], [0.54, 0.74, 0.3], 0.075, 0.01), { colour: '#8FE3FF', rough: 0.1, glow: 0.3 }],
  ];
  // Only this pose gets the drop of sweat beside the head.
  const parts = [...frog(FROG_POSES[name]), ...(name === 'oops' ? drop : [])];
  const middle = FROG_SIDE / 2;
  // Later markup covers earlier: the shadow lies under the frog and the glints on top. The
  // shadow's centre is a little below the middle, at 211 of 384.
  return drawing(
    FROG_SIDE,
    FROG_SIDE,
    glow('shadow', middle, 1.1 * middle, 0.9 * middle, 0.9 * middle, '#01120E', 0.8) +
      (await photo({ width: FROG_SIDE, height: FROG_SIDE, eye: 30, parts })) +
      (name === 'cheer' ? glint(92, 40, 20) + glint(300, 34, 15) + glint(358, 190, 13) + glint(26, 200, 11) : ''),
  );
}
