import { hasKeyboard } from '@/platform/keyboard';

/** The control hint under the countdown: the keyboard text on a device with a keyboard, else the touch text. */
export function useControlHint(touchText: string, keyboardText: string): string {
  return shouldShowKeyboardHint() ? keyboardText : touchText;
}

function shouldShowKeyboardHint(): boolean {
  return hasKeyboard();
}
