/** Vector animations in the Lottie format, written from a few moves. */
type Keys = readonly (readonly [frame: number, value: readonly number[]])[];

export const still = (value: number | readonly number[]) => ({ a: 0, k: value });
const ease = { i: { x: [0.4], y: [1] }, o: { x: [0.5], y: [0] } };
export const moving = (keys: Keys) => ({ a: 1, k: keys.map(([t, s], index) => (index < keys.length - 1 ? { t, s, ...ease } : { t, s })) });
export const colour = (hex: string) => still([1, 3, 5].map((at) => parseInt(hex.slice(at, at + 2), 16) / 255).concat(1));

export const layer = (index: number, frames: number, transform: object, shapes: readonly object[]) => ({
  ddd: 0, ind: index, ty: 4, nm: `part ${index}`, sr: 1, ao: 0, ip: 0, op: frames, st: 0, bm: 0,
  ks: { o: still(100), r: still(0), p: still([150, 150, 0]), a: still([0, 0, 0]), s: still([100, 100, 100]), ...transform },
  shapes: [{ ty: 'gr', it: [...shapes, { ty: 'tr', p: still([0, 0]), a: still([0, 0]), s: still([100, 100]), r: still(0), o: still(100) }] }],
});
export const document = (name: string, frames: number, layers: readonly object[]) =>
  JSON.stringify({ v: '5.7.0', fr: 60, ip: 0, op: frames, w: 300, h: 300, nm: name, ddd: 0, assets: [], layers });
export const disc = (size: number) => ({ ty: 'el', d: 1, p: still([0, 0]), s: still([size, size]) });
export const fill = (hex: string) => ({ ty: 'fl', c: colour(hex), o: still(100), r: 1 });

/** Three chips that hop one after another, for as long as something takes. */
export const loader = document('loader', 90, ['#7032E2', '#EAA329', '#F5E9A0'].map((hex, index) => {
  const x = 90 + index * 60;
  const start = index * 9;
  return layer(index + 1, 90, { p: moving([[0, [x, 170, 0]], [start, [x, 170, 0]], [start + 18, [x, 115, 0]], [start + 38, [x, 170, 0]], [90, [x, 170, 0]]]) }, [disc(42), fill(hex)]);
}));

/** A golden chip that grows, and its tick, drawn once. */
export const success = document('success', 70, [
  layer(1, 70, {}, [
    { ty: 'sh', ks: still({ i: [[0, 0], [0, 0], [0, 0]], o: [[0, 0], [0, 0], [0, 0]], v: [[-42, 4], [-12, 34], [46, -30]], c: false } as never) },
    { ty: 'tm', s: still(0), e: moving([[22, [0]], [46, [100]]]), o: still(0), m: 1 },
    { ty: 'st', c: colour('#261863'), o: still(100), w: still(18), lc: 2, lj: 2 },
  ]),
  layer(2, 70, { s: moving([[0, [0, 0, 100]], [20, [112, 112, 100]], [30, [100, 100, 100]]]) }, [disc(190), fill('#EAA329')]),
]);
