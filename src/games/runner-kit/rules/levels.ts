/** Levels by distance run. They begin at 0 and have no end. */

/**
 * The number of consecutive levels that share one backdrop.
 * @public
 */
export const BIOME_EVERY = 2;

const MAX_LEVEL_UPS = 6;

type Climber = { readonly distance: number; level: number; maxLevel: number; nextLevelAt: number };

export type LevelRules<State> = {
  /** The distance needed to complete a level. */
  readonly span: (level: number) => number;
  /** The bonus for reaching a level. */
  readonly bonus: (level: number) => number;
  readonly bank: (state: State, points: number) => void;
};

export type LevelCheck = { readonly bonus: number; readonly leveledUp: boolean };

const NO_LEVEL: LevelCheck = { bonus: 0, leveledUp: false };

export function biomeForLevel(level: number): number {
  return Math.floor(Math.max(0, level) / BIOME_EVERY);
}

/** Raises the level to match the distance run. */
export function climbLevels<State extends Climber>(state: State, rules: LevelRules<State>): LevelCheck {
  if (!(state.distance >= state.nextLevelAt)) return NO_LEVEL;
  let bonus = 0;
  for (let ups = 0; ups < MAX_LEVEL_UPS && state.distance >= state.nextLevelAt; ups += 1) {
    state.level += 1;
    state.maxLevel = Math.max(state.maxLevel, state.level);
    const points = rules.bonus(state.level);
    rules.bank(state, points);
    bonus += points;
    state.nextLevelAt += rules.span(state.level);
  }
  return { bonus, leveledUp: true };
}
