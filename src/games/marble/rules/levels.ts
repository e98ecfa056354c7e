import { addScore, type Draft } from './state';

const MAX_LEVEL_UPS = 8;

export type LevelCheck = { readonly leveledUp: boolean; readonly bonus: number };

/** Marbles to clear in a level. */
export function quotaForLevel(level: number): number {
  return 25 + 8 * Math.max(0, level);
}

function levelBonusForLevel(level: number): number {
  return 600 + 300 * Math.max(0, level);
}

/** Completes the levels whose quota is met; marbles beyond it count toward the next. */
export function applyLevelUps(state: Draft): LevelCheck {
  let bonus = 0;
  for (
    let ups = 0;
    ups < MAX_LEVEL_UPS && state.marblesCleared - state.levelClearedBase >= quotaForLevel(state.level);
    ups += 1
  ) {
    state.levelClearedBase += quotaForLevel(state.level);
    bonus += levelBonusForLevel(state.level);
    state.level += 1;
  }
  if (bonus > 0) addScore(state, bonus);
  return { leveledUp: bonus > 0, bonus };
}
