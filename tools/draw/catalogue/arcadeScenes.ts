/*
 * Builds three small scenes out of solids: pool balls with a cue, a frog ringed by marbles, and a
 * soldier behind sandbags seen through a sight. Each exported function returns a flat list of
 * parts, a solid with its material, made anew at every call. Groups such as the frog are modelled
 * around their own origin, then moved, turned and scaled as one. Larger z is nearer the viewer,
 * which decides what covers what.
 */
import { materials, put } from '../models';
import { ball, box, cut, melt, place, ring, rod, type Point } from '../solids';
import type { Material, Part } from '../studio';
import { drum, lettering, sphere, toy } from './props';

const { gold, night, cream, rose } = materials;
const { red, orange, yellow, green, blue, purple, white, black } = toy;

/**
 * Calls the maker for the left and the right. The maker has to multiply its x values by the side,
 * or both halves land in one place.
 */
const pair = (make: (side: number) => Part[]): Part[] => [...make(-1), ...make(1)];

/** A ball of radius 1 whose number stands on a white cap. */
function poolBall(number: string, look: Material): Part[] {
  const [digits] = lettering(number, 0.6, 0.96, black);
  // The box takes away all but the front of a ball slightly larger than the body, so the cap
  // stands 0.01 proud of it and the two surfaces don't coincide.
  const cap = cut(ball(1.01), place(box(3, 3, 3, 0.01), [0, 0, -0.66]), 0.004);
  return [
    [ball(1), look],
    [cap, white],
    [digits, black],
  ];
}

/**
 * The cue is two rods that meet at 0.2, -0.46, -0.7 with nearly equal thickness, 0.045 and 0.046.
 * Move that point in both, or the cue breaks. Its z of -0.7 keeps it behind the balls.
 */
export const billiards = (): Part[] => [
  ...put(poolBall('8', black), [0.1, -0.08, 0.3], [-8, -14, 10], 0.54),
  ...put(poolBall('3', red), [0.6, 0.52, -0.5], [6, -4, -14], 0.34),
  ...put(poolBall('1', yellow), [-0.56, -0.56, 0.4], [-16, 12, 16], 0.29),
  sphere(0.24, [-0.34, 0.52, -0.3], white),
  [rod([-0.86, -0.06, -0.7], [0.2, -0.46, -0.7], 0.028, 0.045), cream],
  [rod([0.2, -0.46, -0.7], [0.92, -0.73, -0.7], 0.046, 0.062), { colour: '#8A4420', rough: 0.25 }],
  sphere(0.032, [-0.87, -0.056, -0.7], blue),
];

function frog(): Part[] {
  const skin: Material = { colour: '#46C36B', rough: 0.35 };
  // Two large balls side by side form the wide face, and two small ones above them the bumps for
  // the eyes. Melting removes the creases between them.
  const head = melt(
    0.2,
    ...[-1, 1].map((side) => place(ball(0.4), [side * 0.2, 0.08, 0])),
    ...[-1, 1].map((side) => place(ball(0.2), [side * 0.3, 0.48, 0.06])),
  );
  // The mouth is a groove cut out of the head, and the dark rod after it lies deeper, so its
  // colour shows at the bottom of the groove.
  return [
    [cut(head, rod([-0.2, -0.02, 0.44], [0.2, -0.02, 0.44], 0.11), 0.04), skin],
    [rod([-0.2, -0.02, 0.27], [0.2, -0.02, 0.27], 0.1), { colour: '#7A1638' }],
    sphere(0.38, [0, -0.42, -0.06], skin),
    sphere(0.29, [0, -0.46, 0.09], { colour: '#CFF5D8' }),
    sphere(0.15, [0, -0.06, 0.44], red),
    ...pair((side) => [
      sphere(0.15, [side * 0.3, 0.5, 0.17], white),
      sphere(0.085, [side * 0.28, 0.5, 0.27], black),
      sphere(0.08, [side * 0.46, 0.08, 0.29], rose),
      sphere(0.2, [side * 0.42, -0.56, 0], skin),
      [rod([side * 0.24, -0.74, 0.26], [side * 0.5, -0.74, 0.2], 0.075), skin],
    ]),
  ];
}

export function marbles(): Part[] {
  // The chain has 17 marbles, so the ten looks start over at index 10. Neighbours of the same
  // colour are repeated here on purpose of the list's order, as the first two reds show.
  const looks = [red, red, blue, yellow, yellow, purple, blue, blue, orange, green];
  const chain = Array.from({ length: 17 }, (_, index) => {
    // The angle runs from -0.75 to 4.45 radians, which leaves the ring open at the lower right.
    // Meanwhile the radius shrinks from 0.84 to 0.744 and z rises from -0.3 to 0.18, so the chain
    // winds inwards and forwards.
    const angle = -0.75 + index * 0.325;
    const reach = 0.84 - index * 0.006;
    const at: Point = [Math.cos(angle) * reach, Math.sin(angle) * reach, -0.3 + index * 0.03];
    return sphere(0.128, at, looks[index % looks.length] ?? red);
  });
  return [...chain, ...put(frog(), [0, 0.02, 0], [4, -10, 0], 0.72)];
}

export function outpost(): Part[] {
  const armour: Material = { colour: '#5E7350', rough: 0.45 };
  const sand: Material = { colour: '#D2A868', rough: 0.85 };
  const sight: Material = { colour: '#FF3B4E', glow: 0.7 };
  // The helmet is a ball larger than the head, with a box cut from its front to make room for the
  // visor.
  const soldier: Part[] = [
    sphere(0.3, [0, 0.2, 0], night),
    [cut(place(ball(0.37), [0, 0.27, -0.02]), place(box(1, 0.6, 1, 0.02), [0, -0.02, 0.25]), 0.03), armour],
    [rod([-0.14, 0.18, 0.24], [0.14, 0.18, 0.24], 0.085), { colour: '#FFB22E', rough: 0.1, glow: 0.5 }],
    [place(box(0.76, 0.56, 0.4, 0.18), [0, -0.34, -0.02]), armour],
    [place(box(0.36, 0.26, 0.1, 0.04), [0, -0.28, 0.2]), night],
    ...pair((side) => [
      sphere(0.17, [side * 0.42, -0.22, 0], armour),
      [place(drum(0.09, 0.08, 0.03), [side * 0.35, 0.18, 0.04], [0, 0, 90]), gold],
    ]),
  ];
  // Three bags lie below and two above the gaps between them, tilted by 3 degrees in turn. At z =
  // 0.35 they stand in front of the soldier.
  const bags = [
    [-0.56, -0.76],
    [0, -0.77],
    [0.56, -0.76],
    [-0.29, -0.54],
    [0.29, -0.54],
  ].map(([x = 0, y = 0], index): Part => [
    place(box(0.57, 0.25, 0.4, 0.12), [x, y, 0.35], [8, 0, index % 2 ? 3 : -3]),
    sand,
  ]);
  // One upright tick from 0.48 to 0.72 is turned four times, so each crosses the ring of radius
  // 0.6 at its middle.
  const ticks = [0, 90, 180, 270].flatMap((turn) =>
    put([[rod([0, 0.48, 0], [0, 0.72, 0], 0.026), sight]], [0, 0, 0], [0, 0, turn]),
  );
  return [
    ...put(soldier, [0, 0.02, 0], [0, -10, 0]),
    ...bags,
    ...put([[ring(0.6, 0.028), sight], ...ticks], [0, 0.17, 0.7], [0, 0, 0], 0.92),
  ];
}
