/** A pour as it is shown, in milliseconds: the tube tilts, is held while the liquid runs, and goes back. */
export const POUR_MS = { tilt: 300, hold: 320, back: 260 } as const;
