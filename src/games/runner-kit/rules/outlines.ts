/**
 * A convex shape in a unit box: x runs from left to right, y from bottom to top, and the points are counter-clockwise.
 * Both hit tests and drawing use it, so what the player sees is what collides.
 */
export type Outline = readonly (readonly [x: number, y: number])[];

export const OBSTACLE_OUTLINES: Readonly<Record<'log' | 'rock' | 'vine', Outline>> = {
  /** A lying log: flat below and above, round at both ends. */
  log: [
    [0.2, 0],
    [0.8, 0],
    [0.8518, 0.017],
    [0.9, 0.067],
    [0.9414, 0.1464],
    [0.9732, 0.25],
    [0.9932, 0.3706],
    [1, 0.5],
    [0.9932, 0.6294],
    [0.9732, 0.75],
    [0.9414, 0.8536],
    [0.9, 0.933],
    [0.8518, 0.983],
    [0.8, 1],
    [0.2, 1],
    [0.1482, 0.983],
    [0.1, 0.933],
    [0.0586, 0.8536],
    [0.0268, 0.75],
    [0.0068, 0.6294],
    [0, 0.5],
    [0.0068, 0.3706],
    [0.0268, 0.25],
    [0.0586, 0.1464],
    [0.1, 0.067],
    [0.1482, 0.017],
  ],
  rock: [
    [0.14, 0],
    [0.86, 0],
    [0.98, 0.3],
    [1, 0.48],
    [0.84, 0.84],
    [0.54, 1],
    [0.24, 0.88],
    [0.02, 0.52],
    [0, 0.34],
  ],
  /** A hanging curtain, narrower at its lower end. */
  vine: [
    [0.1, 0],
    [0.9, 0],
    [0.98, 0.5],
    [1, 0.86],
    [1, 0.95],
    [0.96, 1],
    [0.04, 1],
    [0, 0.95],
    [0, 0.86],
    [0.02, 0.5],
  ],
};

/** The runner faces right. */
export const RUNNER_GROUND: Outline = [
  [0, 0],
  [1, 0],
  [1, 1],
  [0, 1],
];
/** In the air, moving up: the lower front corner is cut off. */
export const RUNNER_RISING: Outline = [
  [0, 0],
  [0.85, 0],
  [1, 0.2],
  [1, 1],
  [0, 1],
];
/** In the air, moving down: the back is trimmed. */
export const RUNNER_FALLING: Outline = [
  [0.22, 0],
  [1, 0],
  [1, 1],
  [0.42, 1],
  [0.22, 0.4],
];
