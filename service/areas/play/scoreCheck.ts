import { isObject } from '../../../src/core/text/textUtils';
import { everyGame } from '../../../src/games/everyGame';
import { replayScore } from '../../../src/games/seeded/replayRun';
import type { ReplayLog } from '../../../src/play/attempt/replayLog';
import { FIXED_DT } from '../../../src/play/loop/fixedDt';

/** What an attempt was given: the game, its seeded board and the length of its clock. */
export type DealtBoard = { readonly slug: string; readonly seed: number; readonly seconds: number };

export type ScoreCheck = 'fits' | 'unchecked' | { readonly refusal: string };

/** Beyond the attempt's clock: the lead before play, the allowance for help pauses, and slack. */
const EXTRA_SECONDS = 70;
/** The highest score accepted for a run that can't be replayed. No honest run of any game comes near it. */
const UNCHECKED_CEILING = 2_000_000;

type Replay = (log: ReplayLog) => number;

const REPLAYS = new Map(
  Object.entries(
    everyGame<Replay>(
      ({ rules }) =>
        (log) =>
          replayScore(log, rules),
    ),
  ),
);

/**
 * Replays a run by the game's own rules. A run whose log is missing or not whole can't be checked. Every
 * refusal says "exceeds the maximum": by those words the app knows that sending it again is of no use.
 */
export function checkScore(board: DealtBoard, score: number, replay: unknown): ScoreCheck {
  const log = isObject(replay) ? replay : {};
  const refuse = (why: string) => ({ refusal: `Your score of ${score} can't count: ${why}.` });
  if (secondsOf(log) > board.seconds + EXTRA_SECONDS) {
    return refuse('its game log exceeds the maximum length of an attempt');
  }
  const replayed = REPLAYS.get(board.slug);
  if (!replayed || Object.keys(log).length === 0 || log.truncated === true) {
    return score > UNCHECKED_CEILING
      ? refuse('it exceeds the maximum for a run without a whole game log')
      : 'unchecked';
  }
  const possible = log.game === board.slug && log.seed === board.seed ? replayed(log as ReplayLog) : 0;
  return possible === score
    ? 'fits'
    : refuse(`it falls short of or exceeds the maximum that its game log gives, ${possible}`);
}

/** How long the logged run lasted: by its ticks, or in a game without them by the times of its events. */
function secondsOf({ events, endTick, ms }: Readonly<Record<string, unknown>>): number {
  const stamps = listOf(events).map((event) => listOf(event)[0]);
  return Math.max(highest([endTick, ...stamps]) * FIXED_DT, highest(listOf(ms)) / 1000);
}

function listOf(value: unknown): readonly unknown[] {
  return Array.isArray(value) ? value : [];
}

function highest(values: readonly unknown[]): number {
  return values.reduce<number>((top, value) => (typeof value === 'number' && value > top ? value : top), 0);
}
