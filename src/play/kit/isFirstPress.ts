import { DOUBLE_TAP_MS } from '@/kit/messages/DoubleTapShield';

const pressed = new Set<string>();

/**
 * Whether a press that uses something up is not the second one of a double tap, which was made before the player could see
 * what the first has spent.
 */
export function isFirstPress(what: string): boolean {
  if (pressed.has(what)) return false;
  pressed.add(what);
  setTimeout(() => pressed.delete(what), DOUBLE_TAP_MS);
  return true;
}
