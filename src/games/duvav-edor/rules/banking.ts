import type { CandyLinkState } from './state';

/**
 * The fraction of a failed level's points that the player keeps.
 * @public
 */
export const LEVEL_FAIL_KEEP_SHARE = 0.5;
/** @public */
export const LEVEL_FAIL_KEEP_CAP = 600;

export function bankedScore({ score, levelStartScore }: CandyLinkState): number {
  return typeof levelStartScore === 'number' && levelStartScore >= 0 && levelStartScore <= score
    ? levelStartScore
    : score;
}

/** The points of the current level, which a failure can still take away. */
export function provisionalPoints(state: CandyLinkState): number {
  return state.score - bankedScore(state);
}

export function keptOnFail(points: number): number {
  return Math.min(LEVEL_FAIL_KEEP_CAP, Math.floor(Math.max(0, points) * LEVEL_FAIL_KEEP_SHARE));
}
