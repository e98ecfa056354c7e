/** Opaque meshes are drawn first and transparent ones after them, each in this rising order. */
export const DRAW_ORDER = {
  sky: -1000,
  sun: -999,
  ground: -950,
  street: -900,
  dunes: -800,
  backdrop: -700,
  smoke: 40000,
  laser: 60000,
  glint: 60001,
  tracer: 61000,
  debris: 61200,
  blastSmoke: 61500,
  blast: 62000,
  rifle: 90000,
  muzzleFlash: 95000,
  fade: 100000,
} as const;

/** For a box or a soldier this many metres from the camera: nearer ones are drawn later. */
export function orderFor(distance: number): number {
  return 1 + Math.round(Math.max(0, 400 - distance) * 50);
}
