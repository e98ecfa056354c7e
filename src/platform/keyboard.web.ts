import { hasFinePointer } from './finePointer';
import type { KeyHandlers } from './keyboard';

/** Listens to key presses on the window. Returns the unsubscribe function. */
export function listenToKeys({ onDown, onUp }: KeyHandlers): () => void {
  const down = (event: KeyboardEvent) => {
    // Leave shortcuts to the browser. The Control key on its own may be a game control.
    if ((event.ctrlKey && event.key !== 'Control') || event.metaKey || event.altKey) return;
    if (!onDown(event.key, event.repeat)) return;
    // Consume a handled key, or the page would scroll and the space bar would press the focused button.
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
