/** The look of the engine's colours 1 to 6: the picture, and its colour for the fallback, the ghost and the sparks. */
export const BLOCKS = [
  { picture: 'block-blue', color: '#34A8E8' },
  { picture: 'block-violet', color: '#A26BFF' },
  { picture: 'block-pink', color: '#FF5FA8' },
  { picture: 'block-teal', color: '#22CFAE' },
  { picture: 'block-lemon', color: '#F7D13B' },
  { picture: 'block-orange', color: '#FF8A2B' },
] as const;

export function blockOf(colour: number) {
  return BLOCKS[(colour - 1) % BLOCKS.length] ?? BLOCKS[0];
}
