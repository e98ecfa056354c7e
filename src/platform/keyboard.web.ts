import type { KeyHandlers } from './keyboard';

/** A computer's browser has keys to play with. */
export function listenToKeys({ onDown, onUp }: KeyHandlers): () => void {
  const down = (event: KeyboardEvent) => {
    if (event.ctrlKey || event.metaKey || event.altKey) return;
    // The page must not scroll under a game.
    if (onDown(event.key, event.repeat)) event.preventDefault();
  };
  const up = (event: KeyboardEvent) => onUp(event.key);
  window.addEventListener('keydown', down);
  window.addEventListener('keyup', up);
  return () => {
    window.removeEventListener('keydown', down);
    window.removeEventListener('keyup', up);
  };
}

export function hasKeyboard(): boolean {
  return window.matchMedia('(hover: hover) and (pointer: fine)').matches;
}
