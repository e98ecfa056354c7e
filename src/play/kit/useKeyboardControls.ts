import { useEffect, useEffectEvent } from 'react';

import { listenToKeys } from '@/platform/keyboard';

type KeyBinding = {
  /** Browser key names, such as "ArrowLeft", "a" or " ". */
  readonly keys: readonly string[];
  readonly action: () => void;
  /** Whether a held key repeats the action. */
  readonly repeat: boolean;
  readonly onRelease?: () => void;
};

/** Keyboard controls for the browser build. On a phone it does nothing. */
export function useKeyboardControls({
  enabled,
  bindings,
}: {
  readonly enabled: boolean;
  readonly bindings: readonly KeyBinding[];
}): void {
  const find = (key: string) =>
    bindings.find(({ keys }) => keys.some((name) => name.toLowerCase() === key.toLowerCase()));
  const onDown = useEffectEvent((key: string, isRepeat: boolean) => {
    const binding = find(key);
    if (binding && (binding.repeat || !isRepeat)) binding.action();
    return binding !== undefined;
  });
  const onUp = useEffectEvent((key: string) => find(key)?.onRelease?.());
  useEffect(() => (enabled ? listenToKeys({ onDown, onUp }) : undefined), [enabled]);
}
