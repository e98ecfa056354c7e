/*
 * Builds landscape shapes as strings of SVG, from single leaflets and circles up to whole trees,
 * buildings and mountains. Chance comes in through the `roll` that a caller passes along, and
 * shapes share one sequence of rolls, so the order of calls is part of the result. y grows
 * downward, and most shapes stand on the (x, y) they are given and rise from it. Paints and
 * filters are written next to the shapes that use them and are found by id, so an id may occur
 * once in a picture.
 */
import { draw } from '@/games/seeded/generator';

/** Shapes that the runners' scenes are put together from, as SVG. */

export type Dice = (from: number, to: number) => number;

export function dice(seed: number): Dice {
  // The state sits in an object so that it can move on from roll to roll. Two dice of the same
  // seed give the same sequence.
  const holder = { state: seed };
  return (from, to) => from + (to - from) * draw(holder);
}

export const times = (count: number, make: (index: number) => string): string =>
  Array.from({ length: count }, (_, index) => make(index)).join('');

/**
 * A share of 0 gives `from` and 1 gives `to`; black and white at 0.5 give 127.5, rounded to
 * #808080. Both colours need six digits, and the share has to stay within 0 and 1 for the result
 * to be a colour. The padding keeps a small value such as 10 at two digits, 0a.
 */
export function blend(from: string, to: string, share: number): string {
  const channel = (hex: string, at: number) => parseInt(hex.slice(at, at + 2), 16);
  const mixed = [1, 3, 5].map((at) => Math.round(channel(from, at) * (1 - share) + channel(to, at) * share));
  return `#${mixed.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}

/**
 * `y` is a height in the picture, not a fraction, and stops go from top to bottom.
 */
type Stop = readonly [y: number, colour: string, opacity?: number];

/** A paint that changes with the height in the picture. Draw with `url(#id)`. */
export function ramp(id: string, ...stops: readonly Stop[]): string {
  const [top, bottom] = [stops[0]?.[0] ?? 0, stops.at(-1)?.[0] ?? 1];
  // Heights become fractions of the span: stops at 0, 340 and 580 give 0, about 0.586 and 1. The
  // first and last need different heights, or this divides by zero. Beyond them the end colours
  // carry on.
  const marks = stops.map(
    ([y, colour, opacity = 1]) =>
      `<stop offset="${(y - top) / (bottom - top)}" stop-color="${colour}" stop-opacity="${opacity}"/>`,
  );
  return `<linearGradient id="${id}" gradientUnits="userSpaceOnUse" x1="0" x2="0" y1="${top}" y2="${bottom}">${marks.join('')}</linearGradient>`;
}

/** The whole picture covered with such a paint. */
export const wash = (id: string, ...stops: readonly Stop[]): string =>
  `${ramp(id, ...stops)}<rect width="100%" height="100%" fill="url(#${id})"/>`;

/**
 * The filter covers the whole picture and not just the bounds of the shapes, so a wide blur is not
 * cut off around them.
 */
export const blurred = (id: string, by: number, inner: string): string =>
  `<filter id="${id}" filterUnits="userSpaceOnUse" x="0" y="0" width="100%" height="100%"><feGaussianBlur stdDeviation="${by}"/></filter><g filter="url(#${id})">${inner}</g>`;

/** Hills from edge to edge. `sharp` from 0 to 1 turns them into peaks. */
export function ridge(roll: Dice, width: number, y: number, height: number, sharp: number, fill: string): string {
  // The counts are no multiples of each other, so the hills do not visibly repeat. Each wave gets
  // its own random shift.
  const waves = [1, 2.3, 5.1, 11.7, 27].map((count) => ({ count, shift: roll(0, 7) }));
  // 161 points make 160 steps, so the last one falls exactly on the right edge.
  const points = times(161, (index) => {
    const rise = waves.reduce((sum, { count, shift }) => {
      const wave = Math.sin((index / 160) * count * 7 + shift);
      // A plain sine gives round hills. `1 - 2 * |wave|` has a crease wherever the sine crosses
      // zero, and those creases are the peaks. Faster waves weigh less, but a sharp ridge keeps
      // more of them and looks rougher.
      return sum + (wave * (1 - sharp) + (1 - 2 * Math.abs(wave)) * sharp) / count ** (1.5 - 0.35 * sharp);
    }, 0);
    return `L${(index / 160) * width} ${y - height * rise}`;
  });
  // The outline is closed far below the picture, so the fill reaches down past its lower edge.
  return `<path d="M0 4000${points}V4000Z" fill="${fill}"/>`;
}

/** A mass of leaves. */
export const foliage = (roll: Dice, x: number, y: number, width: number, height: number, fill: string): string =>
  times(46, () => {
    // The square root spreads the circles evenly over the area; without it they would crowd around
    // the centre.
    const [angle, far] = [roll(0, 6.3), Math.sqrt(roll(0, 1))];
    // Circles shrink from 1.25 times their rolled radius at the centre to 0.65 at the rim, which
    // loosens the edge of the mass.
    const radius = height * roll(0.3, 0.62) * (1.25 - 0.6 * far);
    return `<circle cx="${x + Math.cos(angle) * far * width}" cy="${y + Math.sin(angle) * far * height * 0.7}" r="${radius}" fill="${fill}"/>`;
  });

/** A feathered leaf that starts at `angle` degrees (0 is right, -90 up) and droops. */
export function frond(x: number, y: number, length: number, angle: number, fill: string): string {
  const [dx, dy] = [Math.cos((angle * Math.PI) / 180), Math.sin((angle * Math.PI) / 180)];
  return times(17, (index) => {
    const t = (index + 0.5) / 17;
    // The droop grows with the square of the way along the leaf: 0.42 of the length at the tip.
    const [px, py] = [x + dx * length * t, y + length * t * (dy + 0.42 * t)];
    // The slope of that same curve, 0.84 being twice 0.42. The two numbers must change together,
    // or the leaflets no longer follow the rib.
    const heading = (Math.atan2(dy + 0.84 * t, dx) * 180) / Math.PI;
    // Leaflets are longest near the middle and shorter at both ends.
    const size = length * 0.24 * Math.sin(Math.PI * (0.12 + 0.8 * t));
    const leaflet = (turn: number) =>
      `<path transform="translate(${px} ${py}) rotate(${heading + turn})" d="M${-0.1 * size} 0Q${0.3 * size} ${-0.24 * size} ${size} 0Q${0.3 * size} ${0.24 * size} ${-0.1 * size} 0" fill="${fill}"/>`;
    // One to each side and one straight ahead; those ahead overlap and form the rib.
    return leaflet(-52) + leaflet(52) + leaflet(0);
  });
}

/**
 * Seven fronds in a fan from -160 to -22 degrees, all of them starting upward.
 */
export const fern = (roll: Dice, x: number, y: number, size: number, fill: string): string =>
  times(7, (index) => frond(x, y, size * roll(0.8, 1.15), -160 + index * 23 + roll(-8, 8), fill));

/** Something that grows from (x, y) to the given height. */
export type Plant = (roll: Dice, x: number, y: number, height: number, fill: string) => string;

/**
 * `foot` and `neck` are half widths at the bottom and the top. `lean` moves the top sideways, so
 * whatever sits on a stem has to be moved by it too.
 */
const stem = (x: number, y: number, height: number, lean: number, foot: number, neck: number, fill: string) =>
  `<path d="M${x - foot} ${y}Q${x - neck} ${y - 0.35 * height} ${x + lean - neck} ${y - height}h${2 * neck}Q${x + neck} ${y - 0.35 * height} ${x + foot} ${y}Z" fill="${fill}"/>`;

export const palm: Plant = (roll, x, y, height, fill) => {
  const lean = roll(-0.2, 0.2) * height;
  // The nine fronds go from -200 to 16 degrees, a little more than half a circle, so the outermost
  // ones start out below the level.
  const crown = times(9, (index) =>
    frond(x + lean, y - height, height * roll(0.3, 0.4), -200 + index * 27 + roll(-7, 7), fill),
  );
  return stem(x, y, height, lean, 0.035 * height, 0.012 * height, fill) + crown;
};

const branching =
  (girth: number, depth: number): Plant =>
  (roll, x, y, height, fill) =>
    times(3, (index) => {
      // The middle limb stands upright at full height. The outer two lean away by 0.18 to 0.3 of
      // the height and reach 0.72 to 0.88 of it.
      const [lean, reach] = [(index - 1) * height * roll(0.18, 0.3), height * (index === 1 ? 1 : roll(0.72, 0.88))];
      const limb = stem(x, y, reach, lean, girth * height, 0.012 * height, fill);
      return limb + foliage(roll, x + lean, y - reach, 0.2 * height, depth * height, fill);
    });
export const broadleaf = branching(0.06, 0.12);
/**
 * Thinner limbs and a crown less than half as deep, which makes flat layers instead of round
 * masses.
 */
export const acacia = branching(0.035, 0.045);

export const bamboo: Plant = (roll, x, y, height, fill) =>
  times(3, () => {
    const [width, joint] = [height * roll(0.016, 0.028), height * roll(0.15, 0.2)];
    const canes = times(9, (index) => {
      // Canes are drawn upward from the origin, so that the group below can turn them about their
      // foot. The 3 units missing from each piece show as the gaps at the joints.
      const cane = `<rect x="${-width / 2}" y="${-(index + 1) * joint}" width="${width}" height="${joint - 3}" rx="4" fill="${fill}"/>`;
      // No leaves on the lowest three pieces, and on the others in about four of ten cases.
      const leaves = index > 2 && roll(0, 1) < 0.4;
      return cane + (leaves ? frond(0, -index * joint, 0.2 * height, roll(0, 1) < 0.5 ? -30 : -150, fill) : '');
    });
    return `<g transform="translate(${x + roll(-60, 60)} ${y}) rotate(${roll(-6, 6)})">${canes}</g>`;
  });

export const toadstool: Plant = (roll, x, y, height, fill) => {
  // `top` is the rim of the cap, at 0.8 of the height. The cap arches about 0.64 of `wide` above
  // it, which brings the whole to roughly the full height.
  const [lean, wide, top] = [roll(-0.12, 0.12) * height, height * roll(0.26, 0.36), y - 0.8 * height];
  const spots = times(7, (index) => {
    const across = (index - 3) * 0.24;
    // Odd spots sit higher than even ones, and the rise falls off toward the sides, so the spots
    // follow the arch of the cap.
    const up = wide * (0.1 + (index % 2 ? 0.34 : 0.12) * (1 - across * across));
    return `<ellipse cx="${x + lean + across * wide}" cy="${top - up}" rx="${0.075 * wide}" ry="${0.05 * wide}" fill="#BFFFF2" fill-opacity=".7"/>`;
  });
  return `${stem(x, y, 0.8 * height, lean, 0.075 * height, 0.035 * height, fill)}<path d="M${x + lean - wide} ${top}c0 ${-0.85 * wide} ${2 * wide} ${-0.85 * wide} ${2 * wide} 0q${-wide} ${0.26 * wide} ${-2 * wide} 0" fill="${fill}"/>${spots}`;
};

/** A stepped temple with a stair and a lit door at its top. */
export function temple(x: number, y: number, height: number, fill: string, lamp: string): string {
  // Six tiers of one step and a top chamber of one and a half add up to the 7.5 steps of the
  // height.
  const step = height / 7.5;
  const shade = `fill="#000" fill-opacity=".16"`;
  const tiers = times(7, (tier) => {
    const [half, tall] = tier < 6 ? [height * (0.68 - 0.09 * tier), step] : [0.12 * height, 1.5 * step];
    const top = y - tier * step - tall;
    // Each tier has a lighter ledge along its top and a shaded right half, as if lit from the
    // left.
    return `<path d="M${x - half} ${top + tall + 1}l${0.15 * step} ${-tall}h${2 * half - 0.3 * step}l${0.15 * step} ${tall}Z" fill="${fill}"/><rect x="${x - half}" y="${top}" width="${2 * half}" height="${0.14 * step}" fill="${blend(fill, lamp, 0.28)}"/><rect x="${x}" y="${top}" width="${half - 0.15 * step}" height="${tall}" ${shade}/>`;
  });
  // 30 stairs of 0.2 step climb exactly the six tiers and end at the foot of the door. They narrow
  // and brighten on the way up.
  const stair = times(30, (index) => {
    const half = height * (0.12 - 0.0022 * index);
    return `<rect x="${x - half}" y="${y - (index + 1) * 0.2 * step}" width="${2 * half}" height="${0.13 * step}" fill="${blend(fill, lamp, 0.12 + index / 90)}"/>`;
  });
  return `${tiers}${stair}<path d="M${x - 0.3 * step} ${y - 6 * step}v${-0.7 * step}l${0.3 * step} ${-0.3 * step}l${0.3 * step} ${0.3 * step}v${0.7 * step}Z" fill="${lamp}"/>`;
}

export function volcano(roll: Dice, x: number, y: number, height: number, fill: string): string {
  const [top, lip] = [y - height, 0.15 * height];
  // The puffs rise evenly but drift with the square of their number, 0, 9, 36, 81 and so on, so
  // the smoke bends to the right as it grows.
  const smoke = times(6, (index) =>
    foliage(roll, x + index * index * 9, top - 20 - index * 40, 34 + index * 22, 36, fill),
  );
  const lava = times(5, (index) => {
    // Five streams, from two left of the middle to two right of it. Each starts inside the crater,
    // swings outward and comes back to a point 12 left of its start, which is its width at the
    // rim.
    const [side, far] = [index - 2, roll(0.3, 0.62) * height];
    return `<path d="M${x + side * 0.36 * lip} ${top}q${side * 4 + roll(-18, 18)} ${0.3 * far} ${side * 0.1 * far} ${0.55 * far}t${side * 0.16 * far} ${0.45 * far}q${-side * 0.08 * far - 16} ${-0.2 * far} ${-side * 0.16 * far - 9} ${-0.45 * far}T${x + side * 0.36 * lip - 12} ${top}Z" fill="#FFB03A"/>`;
  });
  // The filter ids are fixed, so a picture can hold only one volcano.
  return `<g opacity=".4">${blurred('smoke', 9, smoke)}</g><path d="M${x - 1.5 * height} ${y}Q${x - 0.45 * height} ${y - 0.35 * height} ${x - lip} ${top}h${2 * lip}Q${x + 0.45 * height} ${y - 0.35 * height} ${x + 1.5 * height} ${y}Z" fill="${fill}"/>${lava}${blurred('crater', 14, `<ellipse cx="${x}" cy="${top}" rx="${1.1 * lip}" ry="16" fill="#FFC24A"/>`)}`;
}

/** A table mountain with water falling from its edge. */
export function waterfall(roll: Dice, x: number, y: number, height: number, fill: string): string {
  const top = y - height;
  const ledges = times(14, () => {
    const [left, down] = [x + roll(-0.62, 0.5) * height, roll(0.08, 0.6) * height];
    return `<path d="M${left} ${top + down}h${0.12 * height}l${-0.05 * height} ${0.3 * height}Z" fill="#000" fill-opacity=".07"/>`;
  });
  const water = times(46, () => {
    // Half of the streaks fall from the edge and the others begin up to 0.6 of the way down. All
    // of them end at the foot, because the height is what remains below the start.
    const from = roll(0, 1) < 0.5 ? 0 : roll(0, 0.6);
    return `<rect x="${x + roll(-0.15, 0.13) * height}" y="${top + from * height}" width="${roll(0.008, 0.035) * height}" height="${(1 - from) * height}" rx="5" fill="#F0FFFF" fill-opacity="${roll(0.2, 0.5)}"/>`;
  });
  const woods = [-0.44, 0.44].map((side) => foliage(roll, x + side * height, top, 0.24 * height, 0.06 * height, fill));
  return `<path d="M${x - 0.95 * height} ${y}l${0.16 * height} ${-0.45 * height}l${0.12 * height} ${-0.55 * height}h${1.34 * height}l${0.08 * height} ${0.4 * height}L${x + 0.98 * height} ${y}Z" fill="${fill}"/>${ledges}${water}${woods.join('')}`;
}

export const stars = (roll: Dice, count: number, width: number, height: number): string =>
  times(count, () => {
    // The fourth power keeps most stars near the least size of 0.8. Only a roll above about 0.978
    // passes size 3 and gets the cross with rays, some two in a hundred.
    const [x, y, size] = [roll(0, width), roll(0, height), 0.8 + 2.4 * roll(0, 1) ** 4];
    const ray = 6 * size;
    const cross = `<path d="M${x - ray} ${y}Q${x} ${y} ${x} ${y - ray}Q${x} ${y} ${x + ray} ${y}Q${x} ${y} ${x} ${y + ray}Q${x} ${y} ${x - ray} ${y}" fill="#FFF" fill-opacity=".8"/>`;
    return size > 3 ? cross : `<circle cx="${x}" cy="${y}" r="${size}" fill="#FFF" fill-opacity="${roll(0.25, 0.9)}"/>`;
  });

/** Long soft clouds between two heights. */
export const clouds = (roll: Dice, id: string, width: number, top: number, bottom: number, fill: string): string =>
  blurred(
    id,
    7,
    times(9, () => {
      // Four faint ellipses around one point: where they overlap the cloud is denser, and its ends
      // stay thin.
      const [x, y] = [roll(0, width), roll(top, bottom)];
      return times(
        4,
        () =>
          `<ellipse cx="${x + roll(-110, 110)}" cy="${y + roll(-16, 16)}" rx="${roll(80, 210)}" ry="${roll(7, 18)}" fill="${fill}" fill-opacity=".2"/>`,
      );
    }),
  );
