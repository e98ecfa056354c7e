/*
 * Dresses four runners: each costume pairs solids with materials, placed in the space of the joint
 * they hang from, with limbs pointing down -y and the face toward +z. `figure` puts these lists on
 * the skeleton, so nothing here adds a joint's own offset or turn. Heads and chests are functions
 * of the pose, since mood redraws a face and wind moves hair and cloth, while hips and limbs are
 * fixed lists that serve every pose. Three costumes are built around one trunk and seat; the
 * fourth is made of stone blocks and brings its own bone lengths.
 */
import { materials, put } from '../models';
import { ball, box, cut, disc, melt, place, ring, rod, type Point } from '../solids';
import type { Material, Part } from '../studio';
import { band, bone, egg, face, fist, mirrored, shoe, streamer } from './features';
import type { Costume } from './figure';

const { gold, cream, violet, deep } = materials;
const cloth = (colour: string): Material => ({ colour, rough: 0.75, glow: 0.06 });
const skin = (colour: string): Material => ({ colour, rough: 0.55, glow: 0.14 });
/**
 * Used for lamps, flames and embers: even the default glow of 1.6 is far above the 0.06 of cloth.
 */
const light = (colour: string, glow = 1.6): Material => ({ colour, rough: 0.5, glow });
const HAIR: Material = { colour: '#33202E', rough: 0.7 };

/**
 * Reaches from y = -0.04 to 0.5 above the chest joint. Its lower end sinks into the seat, which
 * rises to 0.13 above the hip, so a leaning chest opens no gap at the waist.
 */
const trunk = melt(0.12, egg(0.2, 0.2, 0.16, [0, 0.3, 0]), egg(0.175, 0.16, 0.145, [0, 0.12, 0]));
const seat = egg(0.205, 0.14, 0.16, [0, -0.01, 0]);
/**
 * Ends inside the head: the skull's underside is at 0.8 - 0.31 = 0.49, and the neck runs on to
 * 0.56, so a nodding head stays joined to it.
 */
const neck = rod([0, 0.42, 0], [0, 0.56, 0.01], 0.07);
/** Hair that leaves the face and the ears free. */
const crop = cut(egg(0.338, 0.32, 0.335, [0, 0.035, -0.025]), egg(0.42, 0.29, 0.34, [0, -0.09, 0.2]), 0.05);

/** A ball of tight curls. */
function puff(at: Point, radius: number) {
  const round = ball(radius);
  // Bumps of at most 0.011, which repeat about every 0.12 units (2π / 52) along each axis.
  const curls = (x: number, y: number, z: number) => 0.011 * Math.sin(52 * x) * Math.sin(52 * y) * Math.sin(52 * z);
  // `reach` has to grow with the bumps, or the curls that stand out beyond the plain ball could be
  // cut off; 0.02 leaves room for their 0.011.
  return place({ ...round, reach: radius + 0.02, field: (x, y, z) => round.field(x, y, z) + curls(x, y, z) }, at);
}

const JUNI = { skin: skin('#B8703F'), top: cloth('#FFB21E'), shorts: cloth('#7A3FF2'), scarf: cloth('#F5395F') };

/** A girl of the forest, in colours that no jungle has. */
export const juni: Costume = {
  // The wind lifts the two puffs a little: at a lift of 90 degrees they sit 0.0007 * 90 = 0.063
  // higher than at rest. The scarf around the hair is tilted by 34 degrees and does not move.
  head: ({ mood, wind: [lift] }) => [
    ...face(JUNI.skin, mood),
    [crop, HAIR],
    ...mirrored((side) => [[puff([side * 0.25, 0.22 + 0.0007 * lift, -0.2], 0.16), HAIR]]),
    [place(band(0, 0.305, 0.032), [0, 0.13, -0.015], [-34, 0, 0]), JUNI.scarf],
    ...mirrored((side) => [[place(ring(0.036, 0.012), [side * 0.325, -0.125, 0], [0, 70, 0]), gold]]),
  ],
  // The tail of the scarf starts at the back of the neck. Its five radii make four links of 0.12
  // each.
  chest: ({ wind }) => [
    [trunk, JUNI.top],
    [neck, JUNI.skin],
    [band(0.48, 0.1, 0.048), JUNI.scarf],
    [streamer([0, 0.48, -0.12], 0.12, [0.04, 0.055, 0.06, 0.05, 0.02], wind), JUNI.scarf],
  ],
  hips: [[seat, JUNI.shorts]],
  upperArm: [
    [bone(0, 0.07, 0.08), JUNI.top],
    [bone(0.05, 0.25, 0.058, 0.052), JUNI.skin],
  ],
  forearm: [[bone(0, 0.22, 0.052), JUNI.skin], [band(-0.18, 0.052, 0.02), gold], fist(JUNI.skin)],
  thigh: [
    [bone(0, 0.15, 0.108), JUNI.shorts],
    [bone(0.1, 0.35, 0.082, 0.07), JUNI.skin],
  ],
  shin: [
    [bone(0, 0.3, 0.07, 0.054), JUNI.skin],
    [bone(0.23, 0.3, 0.068), cream],
  ],
  foot: shoe(JUNI.scarf, cream),
};

const NOVA = {
  suit: { colour: '#F4F0FF', rough: 0.4, glow: 0.08 },
  pink: { colour: '#FF4FB0', rough: 0.45, glow: 0.25 },
  lamp: light('#3FE6FF'),
};

/** A star runner: white suit, a plume on her helmet and two jets on her back. */
export const nova: Costume = {
  // The face is shrunk to 0.94, so that its ears, 0.355 out from the middle, come to about 0.334
  // and disappear inside the helmet of radius 0.37. The egg cut out of the helmet opens it in
  // front. The plume takes only 0.7 of the lift: in a wind of 60 degrees it streams at 42.
  head: ({ mood, wind: [lift, wave] }) => [
    ...put(face(skin('#C4834F'), mood), [0, -0.01, 0.03], [0, 0, 0], 0.94),
    [cut(ball(0.37), egg(0.29, 0.25, 0.4, [0, -0.045, 0.26]), 0.05), NOVA.suit],
    [cut(place(ring(0.335, 0.05), [0, 0, 0], [0, 90, 0]), egg(0.4, 0.3, 0.45, [0, -0.1, 0.26])), violet],
    ...mirrored((side) => [
      [place(disc(0.125, 0.12, 0.04), [side * 0.35, -0.02, -0.02], [0, 90, 0]), violet],
      [place(disc(0.07, 0.12, 0.03), [side * 0.37, -0.02, -0.02], [0, 90, 0]), NOVA.lamp],
      [rod([side * 0.37, 0.06, -0.04], [side * 0.43, 0.3, -0.14], 0.035, 0.014), gold],
    ]),
    [streamer([0, 0.27, -0.29], 0.12, [0.05, 0.09, 0.1, 0.07, 0.015], [0.7 * lift, wave]), NOVA.pink],
  ],
  // Nothing here follows the pose. The lamp on the badge is smaller than the gold disc and lies
  // 0.015 in front of it, which leaves a gold rim. Each jet is a dark rod, a gold nozzle ring and
  // a flame that narrows from 0.052 to 0.012.
  chest: () => [
    [trunk, NOVA.suit],
    [band(0.47, 0.13, 0.05), deep],
    [place(disc(0.075, 0.06, 0.02), [0, 0.3, 0.145]), gold],
    [place(disc(0.045, 0.06, 0.02), [0, 0.3, 0.16]), NOVA.lamp],
    [place(box(0.3, 0.32, 0.16, 0.06), [0, 0.27, -0.19]), violet],
    [place(box(0.085, 0.085, 0.05, 0.012), [0, 0.28, -0.275], [0, 0, 45]), light('#FFD84A', 0.9)],
    ...mirrored((side) => [
      [rod([side * 0.15, 0.36, -0.23], [side * 0.16, 0.14, -0.25], 0.058, 0.07), deep],
      [place(band(0, 0.06, 0.022), [side * 0.16, 0.11, -0.25]), gold],
      [rod([side * 0.16, 0.09, -0.255], [side * 0.17, -0.06, -0.33], 0.052, 0.012), NOVA.lamp],
    ]),
  ],
  hips: [
    [seat, NOVA.suit],
    [egg(0.2, 0.05, 0.168, [0, 0.07, 0]), NOVA.pink],
  ],
  upperArm: [
    [ball(0.092), violet],
    [bone(0.05, 0.25, 0.068, 0.06), NOVA.suit],
  ],
  forearm: [[bone(0, 0.2, 0.06, 0.066), NOVA.suit], [band(-0.18, 0.062, 0.024), NOVA.lamp], fist(violet)],
  thigh: [[bone(0, 0.35, 0.104, 0.08), NOVA.suit]],
  shin: [
    [bone(0, 0.2, 0.08, 0.072), NOVA.suit],
    [band(-0.14, 0.078, 0.022), NOVA.pink],
    [bone(0.18, 0.3, 0.086, 0.08), violet],
  ],
  foot: shoe(violet, NOVA.lamp),
};

const EXPLORER = {
  skin: skin('#9C5C34'),
  shirt: cloth('#F6E3B4'),
  trousers: cloth('#5E8A4A'),
  leather: { colour: '#9A5526', rough: 0.55, glow: 0.05 },
  pack: cloth('#E0922C'),
  bandana: cloth('#F03A3A'),
};

/** Seen mostly from behind: a pack with a bedroll, and the tails of a red bandana. */
export const explorer: Costume = {
  // The crop covers the skull and the puff adds the height on top. The two tails start beside the
  // knot at the back, and `side * 0.14` sets their waves 0.28 of a turn apart, so that they do not
  // swing as one.
  head: ({ mood, wind: [lift, wave] }) => [
    ...face(EXPLORER.skin, mood),
    [crop, HAIR],
    [puff([0, 0.14, -0.02], 0.275), HAIR],
    [
      place(melt(0.04, band(0.02, 0.312, 0.036), band(-0.025, 0.322, 0.036)), [0, 0.135, -0.025], [-14, 0, 0]),
      EXPLORER.bandana,
    ],
    [place(ball(0.06), [0, 0.04, -0.36]), EXPLORER.bandana],
    ...mirrored((side) => [
      [
        streamer([side * 0.03, 0.04, -0.38], 0.1, [0.022, 0.04, 0.046, 0.014], [lift, wave + side * 0.14]),
        EXPLORER.bandana,
      ],
    ]),
  ],
  // The bedroll is a disc 0.5 thick, turned by 90 degrees to lie across the back below the pack.
  // Its straps are rings around that same axis, at the roll's own height and depth. The larger
  // pair of rings runs around the shoulders and into the pack.
  chest: () => [
    [trunk, EXPLORER.shirt],
    [neck, EXPLORER.skin],
    [band(0.47, 0.095, 0.035), EXPLORER.shirt],
    [place(box(0.37, 0.36, 0.2, 0.08), [0, 0.25, -0.21]), EXPLORER.pack],
    [place(box(0.35, 0.16, 0.2, 0.06), [0, 0.36, -0.23]), EXPLORER.leather],
    [place(box(0.06, 0.07, 0.04, 0.014), [0, 0.28, -0.33]), gold],
    [place(disc(0.085, 0.5, 0.04), [0, 0.04, -0.24], [0, 90, 0]), cloth('#25BDB4')],
    ...mirrored((side) => [
      [place(ring(0.082, 0.016), [side * 0.13, 0.04, -0.24], [0, 90, 0]), EXPLORER.leather],
      [place(ring(0.155, 0.026), [side * 0.125, 0.3, -0.01], [0, 90, 0]), EXPLORER.leather],
    ]),
  ],
  hips: [
    [seat, EXPLORER.trousers],
    [egg(0.2, 0.045, 0.168, [0, 0.07, 0]), EXPLORER.leather],
    [place(box(0.08, 0.06, 0.04, 0.014), [0, 0.07, 0.16]), gold],
  ],
  upperArm: [
    [bone(0, 0.14, 0.082, 0.076), EXPLORER.shirt],
    [bone(0.1, 0.25, 0.06, 0.056), EXPLORER.skin],
  ],
  forearm: [
    [bone(0, 0.22, 0.058, 0.052), EXPLORER.skin],
    [band(-0.18, 0.052, 0.022), EXPLORER.leather],
    fist(EXPLORER.skin),
  ],
  thigh: [[bone(0, 0.35, 0.108, 0.088), EXPLORER.trousers]],
  shin: [
    [bone(0, 0.14, 0.086, 0.076), EXPLORER.trousers],
    [band(-0.15, 0.072, 0.026), cream],
    [bone(0.2, 0.3, 0.078), EXPLORER.leather],
  ],
  foot: shoe(EXPLORER.leather, cloth('#E8C48A')),
};

const STONE: Material = { colour: '#8F8794', rough: 0.9 };
const DARK_STONE: Material = { colour: '#5C5468', rough: 0.9 };
const MOSS = cloth('#5FA83C');
const EMBER = light('#FF7A24', 2.2);

/** A weathered block. */
function block(size: Point, at: Point, turn: Point = [0, 0, 0], look = STONE): Part {
  // The edges are rounded by 0.22 of the shortest side, so thin blocks keep their shape: a block
  // of 0.6 by 0.5 by 0.52 gets a rounding of 0.11.
  const clean = box(...size, 0.22 * Math.min(...size));
  // Broad dents of up to 0.012 and fine grain of up to 0.003. They are worked out in the block's
  // own space, before it is placed, so the wear moves and turns with the block.
  const wear = (x: number, y: number, z: number) =>
    0.012 * Math.sin(13 * x + 3 * Math.sin(9 * y)) * Math.sin(11 * y + 7 * z) +
    0.003 * Math.sin(47 * x) * Math.sin(53 * y);
  // The wear makes the field change faster than a true distance does. The factor 0.9 tones that
  // down without moving the surface, because zero stays zero.
  return [place({ ...clean, field: (x, y, z) => 0.9 * (clean.field(x, y, z) + wear(x, y, z)) }, at, turn), look];
}

/**
 * A heavy body on short legs. `figure` lays these lengths over its defaults, and the solids below
 * are sized for them: with the default hip span of 0.115, thighs 0.32 wide would run into each
 * other. The arms are long: when they hang straight, the fingers end 0.48 + 0.64 + 0.08 = 1.2
 * below the shoulder.
 */
export const golem: Costume = {
  bones: {
    thigh: 0.3,
    shin: 0.32,
    upperArm: 0.48,
    hipSpan: 0.27,
    shoulderSpan: 0.72,
    shoulderHeight: 0.7,
    headHeight: 1,
  },
  // Mood and wind change nothing on this head. The whole of it is moved 0.24 forward, to look out
  // from between the shoulders. The brows turn by 17 degrees in opposite directions, which lowers
  // their inner ends into a scowl.
  head: () =>
    put(
      [
        block([0.6, 0.5, 0.52], [0, 0, 0]),
        block([0.66, 0.17, 0.5], [0, -0.27, 0.07], [10, 0, 0]),
        [place(box(0.42, 0.08, 0.1, 0.02), [0, -0.155, 0.225]), EMBER],
        ...[-0.14, 0, 0.14].map((x) => block([0.07, 0.09, 0.06], [x, -0.135, 0.27])),
        [egg(0.26, 0.07, 0.24, [-0.07, 0.24, 0.02]), MOSS],
        ...mirrored((side) => [
          block([0.34, 0.12, 0.16], [side * 0.16, 0.13, 0.25], [0, 0, side * 17], DARK_STONE),
          [egg(0.085, 0.058, 0.04, [side * 0.15, 0.025, 0.26]), light('#FF3A22', 3)],
        ]),
      ],
      [0, 0, 0.24],
    ),
  // The chest block is 0.7 deep, so z = 0.35 is its front face, and the glowing marks sit half
  // sunk in it. The square frame stands on its corner; half its diagonal is about 0.19, just where
  // the first rod on each side begins.
  chest: () => [
    block([1.16, 0.7, 0.7], [0, 0.52, 0]),
    block([0.74, 0.34, 0.54], [0, 0.12, 0], [0, 0, 0], DARK_STONE),
    [place(cut(box(0.27, 0.27, 0.06, 0.015), box(0.16, 0.16, 0.3, 0.01)), [0, 0.42, 0.35], [0, 0, 45]), EMBER],
    [place(ball(0.045), [0, 0.42, 0.35]), EMBER],
    ...mirrored((side) => [
      [rod([side * 0.19, 0.42, 0.35], [side * 0.33, 0.5, 0.35], 0.018), EMBER],
      [rod([side * 0.33, 0.5, 0.35], [side * 0.42, 0.38, 0.35], 0.018, 0.008), EMBER],
    ]),
  ],
  hips: [block([0.7, 0.26, 0.5], [0, -0.04, 0])],
  upperArm: [
    block([0.52, 0.48, 0.56], [0, 0.02, 0], [8, 0, 0]),
    [egg(0.24, 0.09, 0.27, [0, 0.23, 0.03]), MOSS],
    block([0.28, 0.4, 0.3], [0, -0.32, 0], [0, 0, 0], DARK_STONE),
  ],
  forearm: [
    block([0.4, 0.4, 0.4], [0, -0.16, 0]),
    block([0.46, 0.3, 0.44], [0, -0.48, 0], [0, 0, 0], DARK_STONE),
    ...[-0.15, 0, 0.15].map((x) => block([0.14, 0.16, 0.34], [x, -0.64, 0])),
  ],
  thigh: [block([0.32, 0.38, 0.34], [0, -0.16, 0], [0, 0, 0], DARK_STONE)],
  shin: [block([0.38, 0.38, 0.38], [0, -0.14, 0])],
  foot: [block([0.42, 0.18, 0.52], [0, -0.04, 0.07], [0, 0, 0], DARK_STONE)],
};
