/*
 * Models the king out of simple solids and renders him once for each picture. A pose gives the
 * mood, the tilt of the head and the places of the hands; arms and sceptre are worked out from the
 * hands. The head is built around its own origin and then scaled, tilted and set on the body as a
 * whole. The rendered figure goes between a halo behind it and, for the glad poses, glints in
 * front.
 */
import { drum, gem, sphere, star, toy } from './catalogue/props';
import { materials, put } from './models';
import { drawing, photo, type Picture } from './paint';
import { band, egg, face, mirrored } from './runners/features';
import type { Mood } from './runners/figure';
import { glint, glow } from './scenery';
import { ball, melt, place, type Point, rod } from './solids';
import type { Material, Part } from './studio';

/** The king of the swapping game, in a frame two units wide. */

const SIDE = 320;

type Pose = {
  readonly mood: Mood;
  /** Of the head, in degrees. */
  readonly tilt: number;
  /** As the viewer sees them: left, then right. */
  readonly hands: readonly [Point, Point];
};

/**
 * The satisfies clause checks each entry against the pose type while the keys stay literal, so the
 * type of the names below follows from this table.
 */
const POSES = {
  idle: {
    mood: 'happy',
    tilt: 0,
    hands: [
      [-0.3, -0.6, 0.42],
      [0.62, -0.46, 0.26],
    ],
  },
  wave: {
    mood: 'happy',
    tilt: -7,
    hands: [
      [-0.74, 0.1, 0.2],
      [0.62, -0.46, 0.26],
    ],
  },
  worried: {
    mood: 'hurt',
    tilt: 8,
    hands: [
      [-0.42, -0.1, 0.36],
      [0.48, -0.04, 0.36],
    ],
  },
  cheer: {
    mood: 'happy',
    tilt: 4,
    hands: [
      [-0.74, 0.16, 0.16],
      [0.74, 0.16, 0.16],
    ],
  },
  triumph: {
    mood: 'keen',
    tilt: 6,
    hands: [
      [-0.5, -0.62, 0.3],
      [0.72, 0.12, 0.2],
    ],
  },
} as const satisfies Record<string, Pose>;
type PoseName = keyof typeof POSES;

const SKIN: Material = { colour: '#C98A5C', rough: 0.45, glow: 0.2 };
const HAIR: Material = { colour: '#F7F3EA', rough: 0.7, glow: 0.22 };
const ROBE: Material = { colour: '#7F3CF5', rough: 0.5, glow: 0.14 };
const GOLD: Material = { ...materials.gold, glow: 0.22 };

/** Around a skull of radius 0.31. */
function head(mood: Mood): Part[] {
  const beard = melt(
    0.05,
    egg(0.15, 0.12, 0.11, [0, -0.33, 0.19]),
    ...[-1, 1].flatMap((side) => [
      egg(0.1, 0.1, 0.1, [side * 0.15, -0.26, 0.17]),
      egg(0.075, 0.1, 0.09, [side * 0.245, -0.16, 0.11]),
    ]),
  );
  // Each spike is built at the front, leaning outwards, and then turned about the vertical axis in
  // steps of 360 / 7, about 51.4 degrees. The first one stays in front, behind the pink gem.
  const spikes = Array.from({ length: 7 }, (_, index) =>
    put(
      [
        [rod([0, 0.02, 0.19], [0, 0.21, 0.26], 0.075, 0.014), GOLD],
        sphere(0.036, [0, 0.23, 0.265], materials.paleGold),
      ],
      [0, 0, 0],
      [0, (index * 360) / 7, 0],
    ),
  );
  // The crown is put together upright around its own origin, so that one call can lift and tilt
  // all of it on the head.
  const crown: Part[] = [
    [drum(0.255, 0.11, 0.025), GOLD],
    [band(-0.05, 0.255, 0.026), materials.paleGold],
    sphere(0.19, [0, 0.04, 0], { colour: '#C81C56', rough: 0.7 }),
    ...spikes.flat(),
    [place(gem(6), [0, 0.03, 0.27], [0, 0, 0], 0.058), toy.pink],
  ];
  return [
    ...face(SKIN, mood),
    [beard, HAIR],
    ...mirrored((side) => [
      [place(egg(0.085, 0.032, 0.04), [side * 0.078, -0.1, 0.3], [0, side * 22, side * 8]), HAIR],
      [egg(0.07, 0.1, 0.12, [side * 0.28, 0.09, -0.02]), HAIR],
    ]),
    ...put(crown, [0, 0.27, 0], [-4, 0, 5]),
  ];
}

function king(name: PoseName): Part[] {
  const { mood, tilt, hands } = POSES[name];
  const arms = hands.flatMap((hand, index): Part[] => {
    const shoulder: Point = [index === 0 ? -0.34 : 0.34, -0.42, 0.04];
    // The sleeve ends 76% of the way from shoulder to hand. For the left hand of idle, x is -0.34
    // + 0.76 * 0.04 = -0.31 and y is -0.42 - 0.76 * 0.18 = -0.557; the hand shows beyond the cuff.
    const along = (axis: 0 | 1 | 2) => shoulder[axis] + 0.76 * (hand[axis] - shoulder[axis]);
    const cuff: Point = [along(0), along(1), along(2)];
    return [[rod(shoulder, cuff, 0.13, 0.11), ROBE], sphere(0.122, cuff, HAIR), sphere(0.11, hand, SKIN)];
  });
  // The sceptre follows the second hand, so swapping the order of the hands in a pose would move
  // it to the other side.
  const [x, y, z] = hands[1];
  const sceptre: Part[] = [
    [rod([x - 0.03, y - 0.3, z], [x + 0.05, y + 0.4, z], 0.028), GOLD],
    name === 'triumph'
      ? star(0.17, [x + 0.06, y + 0.52, z])
      : [place(gem(6), [x + 0.06, y + 0.5, z], [0, 0, 0], 0.125), toy.green],
  ];
  // Enlarged by 1.42, the untilted crown reaches up to about 0.16 + 1.42 * 0.536 = 0.92, close
  // below the frame's edge at 1. Only worried gets the blue drop beside the head; worried and
  // cheer leave out the sceptre.
  return [
    [melt(0.2, egg(0.42, 0.36, 0.36, [0, -0.52, 0]), egg(0.52, 0.16, 0.42, [0, -0.76, 0])), ROBE],
    [band(-0.86, 0.46, 0.075), HAIR],
    [band(-0.3, 0.3, 0.105), HAIR],
    [rod([0, -0.5, 0.35], [0, -0.8, 0.42], 0.045), GOLD],
    ...put(head(mood), [0, 0.16, 0.08], [0, 0, tilt], 1.42),
    ...arms,
    ...(name === 'worried'
      ? [
          [
            melt(0.05, place(ball(0.06), [0.6, 0.34, 0.3]), rod([0.6, 0.34, 0.3], [0.57, 0.47, 0.3], 0.04, 0.006)),
            toy.blue,
          ] as const,
        ]
      : []),
    ...(name === 'worried' || name === 'cheer' ? [] : sceptre),
  ];
}

async function kingPicture(name: PoseName): Promise<string> {
  const isGlad = name === 'cheer' || name === 'triumph';
  return drawing(
    SIDE,
    SIDE,
    glow('halo', SIDE / 2, SIDE / 2, SIDE / 2, SIDE / 2, '#FFD27A', 0.45) +
      (await photo({ width: SIDE, height: SIDE, eye: 30, parts: king(name) })) +
      (isGlad ? glint(44, 60, 24) + glint(268, 24, 16) + glint(296, 220, 14) + glint(24, 214, 12) : ''),
  );
}

const file = (name: PoseName, type: string): Picture => ({
  path: `content/games/characters/doruzez-${name}.${type}`,
  width: SIDE,
  quality: 90,
  // Nothing is kept between calls, so the webp and the png of a pose are each rendered afresh.
  draw: () => kingPicture(name),
});

export const kingPictures: readonly Picture[] = [
  ...(['idle', 'wave', 'worried', 'cheer'] as const).flatMap((name) => [file(name, 'webp'), file(name, 'png')]),
  file('triumph', 'webp'),
];
