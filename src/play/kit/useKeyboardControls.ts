import { useEffect, useEffectEvent } from 'react';

import { listenToKeys } from '@/platform/keyboard';

type KeyBinding = {
  /** As the browser names them: "ArrowLeft", "a", " ". */
  readonly keys: readonly string[];
  readonly action: () => void;
  /** Whether a held key repeats the action. */
  readonly repeat: boolean;
  readonly onRelease?: () => void;
};

/** Keys for a game that runs in a browser; a phone has none. */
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
