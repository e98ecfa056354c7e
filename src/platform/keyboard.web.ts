import { hasFinePointer } from './finePointer';
import type { KeyHandlers } from './keyboard';

/** A computer's browser has keys to play with. */
export function listenToKeys({ onDown, onUp }: KeyHandlers): () => void {
  const down = (event: KeyboardEvent) => {
    // Shortcuts stay the browser's; the control key by itself may be a game's.
    if ((event.ctrlKey && event.key !== 'Control') || event.metaKey || event.altKey) return;
    if (!onDown(event.key, event.repeat)) return;
    // A game's key is the game's alone: the page must not scroll, nor the space bar press the button that was used last.
    event.preventDefault();
    event.stopPropagation();
  };
  const up = (event: KeyboardEvent) => onUp(event.key);
  window.addEventListener('keydown', down, true);
  window.addEventListener('keyup', up);
  return () => {
    window.removeEventListener('keydown', down, true);
    window.removeEventListener('keyup', up);
  };
}

export function hasKeyboard(): boolean {
  return hasFinePointer();
}
