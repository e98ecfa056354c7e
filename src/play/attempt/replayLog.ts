/**
 * The input log of one competitive run. It travels with the score, and the service replays it with the
 * game's own engine. The phone, the games' replay adapters and the service share these records, so this
 * file imports nothing.
 */

/**
 * [stamp, op, ...arguments]. The stamp is the number of ticks advanced before the action in ticked games,
 * else the event's own index. True and false travel as 1 and 0.
 */
export type ReplayEvent = readonly [stamp: number, op: string, ...args: (number | string)[]];

export type ReplayLog = {
  readonly v: 1;
  readonly game: string;
  readonly engine: number;
  readonly seed: number;
  readonly events: readonly ReplayEvent[];
  readonly form?: 'phone' | 'tablet';
  /** Games without ticks: for each event, the milliseconds since the board was dealt. */
  readonly ms?: readonly number[];
  /** The log is incomplete: the cap was reached, or an earlier part of the attempt's input was lost. */
  readonly truncated?: true;
  readonly input?: 'touch' | 'keyboard' | 'mixed';
  readonly flags?: readonly string[];
  readonly hidden_ms?: number;
  /** Ticked games: ticks advanced since the log began. */
  readonly endTick?: number;
};

export const MAX_REPLAY_EVENTS = 20000;
