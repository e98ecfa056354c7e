import { join } from 'node:path';

import { type ReplayRules, replayScore } from '../../../src/games/seeded/replayRun';
import type { ReplayLog } from '../../../src/play/attempt/replayLog';
import { fieldsOf } from '../../http/fields';
import type { Group } from '../tournaments/seedGroups';

type ReplayModule = { readonly replayRules: ReplayRules<{ readonly score: number }> };

export type ScoreCheck = 'fits' | 'unchecked' | { readonly refusal: string };

const GAMES = join(__dirname, '..', '..', '..', 'src', 'games');

/** Replays a run with the game's own engine. A run whose log is missing or not whole can't be checked. */
export function checkScore(group: Group, score: number, replay: unknown): ScoreCheck {
  const log = fieldsOf(replay);
  if (Object.keys(log).length === 0 || log.truncated === true) return 'unchecked';
  const { replayRules } = require(join(GAMES, group.game.slug, 'replay.ts')) as ReplayModule;
  const sameBoard = log.game === group.game.slug && log.seed === group.boardSeed;
  const possible = sameBoard ? replayScore(log as ReplayLog, replayRules) : 0;
  if (possible === score) return 'fits';
  return {
    refusal: `Your score of ${score} can't count: it falls short of or exceeds the maximum that its game log gives, ${possible}.`,
  };
}
