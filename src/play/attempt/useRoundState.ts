import { useState } from 'react';

/** State that starts anew with every round; `round` is the room's. */
export function useRoundState<T>(round: number, initial: T) {
  const [kept, setKept] = useState({ round, value: initial });
  const value = kept.round === round ? kept.value : initial;
  return [value, (next: T) => setKept({ round, value: next })] as const;
}
