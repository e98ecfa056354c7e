import { deviceTiming, type Timing } from '@/play/attempt/timing';

/** The longest time between the two taps of a double tap. */
const DOUBLE_TAP_MS = 300;

/**
 * For what is used up: the second tap of a double tap must not cost another one. `use` returns false when it has used
 * nothing. Returns whether something was used.
 */
export function createTapLimit(after: Timing['after'] = deviceTiming.after) {
  const recent = new Set<string>();
  return (what: string, use: () => boolean): boolean => {
    if (recent.has(what) || !use()) return false;
    recent.add(what);
    after(DOUBLE_TAP_MS, () => recent.delete(what));
    return true;
  };
}
