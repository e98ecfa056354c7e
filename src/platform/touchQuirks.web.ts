import { InteractionManager } from 'react-native';

/** A browser turns the end of a long press into a click on whatever is then under the finger. This cancels it. */
export function ignoreLift(): void {
  const touch = new AbortController();
  const options = { capture: true, passive: false, signal: touch.signal };
  window.addEventListener('touchend', (event) => event.cancelable && event.preventDefault(), options);
  window.addEventListener('pointerdown', () => touch.abort(), options);
}

/** Without a deadline the queue waits for an idle callback, which a busy browser can withhold for many seconds. */
export function hurryInteractions(): void {
  InteractionManager.setDeadline(100);
}
