import type { GameRules } from './gameRules';

/**
 * The state to play on with, or null for a snapshot that the engine can't play. `canResume` looks at a few
 * fields only; a board that is damaged elsewhere would crash, or drift from its log and lose an honest score.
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

/** Every field of a fresh state, of the same kind. A field that holds a record, or none, may be either. */
function hasFieldsOf(fresh: object, stored: object): boolean {
  const fields = new Map(Object.entries(stored));
  return Object.entries(fresh).every(([key, sample]) => {
    const value: unknown = fields.get(key);
    if (sample === null || sample === undefined) return true;
    if (Array.isArray(sample)) return Array.isArray(value);
    return typeof value === typeof sample;
  });
}

/** No engine keeps an empty place in a list; JSON writes one for a number that was not finite. */
function hasHoles(value: unknown): boolean {
  if (Array.isArray(value)) return value.some((item) => item === null || item === undefined || hasHoles(item));
  return typeof value === 'object' && value !== null && Object.values(value).some(hasHoles);
}
