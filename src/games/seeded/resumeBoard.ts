import type { GameRules } from './gameRules';

/**
 * The state to continue from, or null for a snapshot that the engine can't play. `canResume` checks only a few fields;
 * a board that is damaged elsewhere would crash, or drift from its log and lose an honest score.
 */
export function resumeBoard<State extends object>(rules: GameRules<State>, snapshot: unknown): State | null {
  if (!rules.canResume(snapshot)) return null;
  try {
    if (!hasFieldsOf(rules.createInitialState(0, 1), snapshot) || hasHoles(snapshot)) return null;
    if (rules.isSound?.(snapshot) === false) return null;
    const state = rules.repair?.(snapshot) ?? snapshot;
    // A trial tick: engines are pure, so its result is simply dropped.
    rules.advance?.(state, 1);
    return state;
  } catch {
    return null;
  }
}

/**
 * True when the stored state has every field of a fresh one, with the same type. Fields that start as null may hold
 * anything.
 */
function hasFieldsOf(fresh: object, stored: object): boolean {
  const fields = new Map(Object.entries(stored));
  return Object.entries(fresh).every(([key, sample]) => {
    const value: unknown = fields.get(key);
    if (sample === null || sample === undefined) return true;
    if (Array.isArray(sample)) return Array.isArray(value);
    return typeof value === typeof sample;
  });
}

/** Finds null in a list. No engine stores one, but JSON writes null for a number that was not finite. */
function hasHoles(value: unknown): boolean {
  if (Array.isArray(value)) return value.some((item) => item === null || item === undefined || hasHoles(item));
  return typeof value === 'object' && value !== null && Object.values(value).some(hasHoles);
}
