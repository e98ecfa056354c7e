import type { PhysicsBody, PhysicsWorld, WorldConfig } from '@/games/physics/engine';

/** Lengths are table units: the table is 1 high; x grows to the right, y downward. */
export const TABLE_W = 1.9;
export const TABLE_H = 1;
export const BALL_R = 0.032;

/** The screen draws a pocket a little smaller than the circle that takes the balls. */
export const POCKET_DRAW_SCALE = 0.9;

/** Where the cue ball starts. */
export const CUE_SPOT = { x: 0.418, y: 0.5 } as const;

export const CORNER_CAPTURE_R = 0.066;
export const SIDE_CAPTURE_R = 0.0792;
/** The side pockets' centres lie this far beyond the long rails. */
export const SIDE_SET_BACK = 0.0395;

export const WORLD_CONFIG = {
  bounds: { w: TABLE_W, h: TABLE_H },
  ceiling: true,
  gravity: 0,
  cushionRest: 0.78,
  ballRest: 0.96,
  damping: 0.9988,
  sleepSpeed: 0.016,
  sleepTicks: 6,
  iterations: 4,
  wakeOnImpact: true,
  contactAtImpact: true,
} as const satisfies WorldConfig;

/** Colour 0 is the cue ball, 1 to 6 are object balls. */
export type Ball = PhysicsBody & { readonly color: number; readonly isCue: boolean };
export type Table = PhysicsWorld<Ball>;

/** The circle that takes a ball once its centre is inside. */
export type Pocket = { readonly x: number; readonly y: number; readonly r: number };

/** The order matters: where several pockets qualify, the first one wins. */
export const POCKETS: readonly Pocket[] = [
  { x: 0, y: 0, r: CORNER_CAPTURE_R },
  { x: TABLE_W, y: 0, r: CORNER_CAPTURE_R },
  { x: 0, y: TABLE_H, r: CORNER_CAPTURE_R },
  { x: TABLE_W, y: TABLE_H, r: CORNER_CAPTURE_R },
  { x: TABLE_W / 2, y: -SIDE_SET_BACK, r: SIDE_CAPTURE_R },
  { x: TABLE_W / 2, y: TABLE_H + SIDE_SET_BACK, r: SIDE_CAPTURE_R },
];

export function pockets(): Pocket[] {
  return POCKETS.map((pocket) => ({ ...pocket }));
}
