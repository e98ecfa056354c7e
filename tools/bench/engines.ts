/**
 * One row for each game's rules; `npm run bench` prints "game  run()". A row says what the game costs:
 * ticks (or moves) a second, the slowest deal of 200 boards, and the replay of a whole 300 s round.
 */
export type EngineBench = { readonly game: string; readonly run: () => string };

export const engines: readonly EngineBench[] = [];
