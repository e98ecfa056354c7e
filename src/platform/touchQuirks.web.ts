import { InteractionManager } from 'react-native';

/** A browser turns the lift into a click on whatever lies under the finger by then. */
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
