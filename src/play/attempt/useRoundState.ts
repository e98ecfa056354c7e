import { useState } from 'react';

/** Like `useState`, but the value resets to `initial` whenever the room's `round` changes. */
export function useRoundState<T>(round: number, initial: T) {
  const [kept, setKept] = useState({ round, value: initial });
  const value = kept.round === round ? kept.value : initial;
  return [value, (next: T) => setKept({ round, value: next })] as const;
}
