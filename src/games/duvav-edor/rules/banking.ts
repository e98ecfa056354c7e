import type { CandyLinkState } from './state';

/**
 * What is kept of a failed level's points.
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

/** Points of the level in play, which a failure can still take away. */
export function provisionalPoints(state: CandyLinkState): number {
  return state.score - bankedScore(state);
}

export function keptOnFail(points: number): number {
  return Math.min(LEVEL_FAIL_KEEP_CAP, Math.floor(Math.max(0, points) * LEVEL_FAIL_KEEP_SHARE));
}
