const pressed = new Set<string>();

/**
 * Whether a press on something that gets used up is the first one since the last frame. While a phone is busy, the taps of
 * a double tap wait together, and the second was made before the player could see what the first has spent.
 */
export function isFirstPress(what: string): boolean {
  if (pressed.has(what)) return false;
  pressed.add(what);
  requestAnimationFrame(() => pressed.delete(what));
  return true;
}
