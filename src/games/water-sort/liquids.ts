/** The engine's colours 1 to 6: the theme's colour, its name, and a symbol for colour-blind players. */
export const LIQUIDS = [
  { color: 'gem1', name: 'red', sign: 'flame' },
  { color: 'gem2', name: 'yellow', sign: 'star' },
  { color: 'gem3', name: 'green', sign: 'leaf' },
  { color: 'gem4', name: 'blue', sign: 'water' },
  { color: 'gem5', name: 'violet', sign: 'moon' },
  { color: 'gem6', name: 'pink', sign: 'heart' },
] as const;

export function liquidOf(colour: number) {
  return LIQUIDS[(colour - 1) % LIQUIDS.length] ?? LIQUIDS[0];
}
