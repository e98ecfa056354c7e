import { hasKeyboard } from '@/platform/keyboard';

/** The line under the pre-roll's number: how this device plays the game. */
export function useControlHint(touchText: string, keyboardText: string): string {
  return shouldShowKeyboardHint() ? keyboardText : touchText;
}

function shouldShowKeyboardHint(): boolean {
  return hasKeyboard();
}
