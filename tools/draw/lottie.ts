/** Vector animations in the Lottie format, sixty frames a second on a field of 300 × 300, written from a few moves. */
type Key = readonly [frame: number, value: readonly number[], ease?: keyof typeof eases];

/** Easing curves between keyframes. */
const eases = {
  soft: { o: { x: [0.5], y: [0] }, i: { x: [0.4], y: [1] } },
  rise: { o: { x: [0.2], y: [0.6] }, i: { x: [0.5], y: [1] } },
  fall: { o: { x: [0.5], y: [0] }, i: { x: [0.8], y: [0.4] } },
} as const;

export const still = (value: number | readonly number[]) => ({ a: 0, k: value });
export const moving = (keys: readonly Key[]) => ({
  a: 1,
  k: keys.map(([t, s, ease = 'soft'], index) => (index < keys.length - 1 ? { t, s, ...eases[ease] } : { t, s })),
});

const channels = (hex: string) => [1, 3, 5].map((at) => parseInt(hex.slice(at, at + 2), 16) / 255);
const colour = (hex: string) => still([...channels(hex), 1]);

export const group = (...shapes: readonly object[]) => ({
  ty: 'gr',
  it: [...shapes, { ty: 'tr', p: still([0, 0]), a: still([0, 0]), s: still([100, 100]), r: still(0), o: still(100) }],
});
export const disc = (width: number, height = width, x = 0, y = 0) => ({
  ty: 'el',
  d: 1,
  p: still([x, y]),
  s: still([width, height]),
});
export const fill = (hex: string, opacity = 100) => ({ ty: 'fl', c: colour(hex), o: still(opacity), r: 1 });
export const line = (hex: string, width: number, opacity = 100) => ({
  ty: 'st',
  c: colour(hex),
  o: still(opacity),
  w: still(width),
  lc: 2,
  lj: 2,
});
/** A round thing of the given size, lit from above on the left. */
export const lit = (light: string, deep: string, size: number) => ({
  ty: 'gf',
  o: still(100),
  r: 1,
  t: 2,
  s: still([-0.18 * size, -0.26 * size]),
  e: still([0.34 * size, 0.52 * size]),
  g: { p: 2, k: still([0, ...channels(light), 1, ...channels(deep)]) },
});

/** One layer, its shapes drawn around (150, 150) unless it is moved; the first of a document lies on top. */
export const layer = (index: number, frames: number, transform: object, shapes: readonly object[]) => ({
  ddd: 0,
  ind: index,
  ty: 4,
  nm: `part ${index}`,
  sr: 1,
  ao: 0,
  ip: 0,
  op: frames,
  st: 0,
  bm: 0,
  ks: {
    o: still(100),
    r: still(0),
    p: still([150, 150, 0]),
    a: still([0, 0, 0]),
    s: still([100, 100, 100]),
    ...transform,
  },
  shapes: [group(...shapes)],
});
export const document = (name: string, frames: number, layers: readonly object[]): string =>
  JSON.stringify({ v: '5.7.0', fr: 60, ip: 0, op: frames, w: 300, h: 300, nm: name, ddd: 0, assets: [], layers });
