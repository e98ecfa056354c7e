import { useSyncExternalStore } from 'react';

/** A number of a running game. What shows it is drawn again when it changes, and nothing around that. */
export type LiveNumber = {
  subscribe(listener: () => void): () => void;
  read(): number;
};

/** The number as it is now, whether it was given or is live. */
export function useLiveNumber(value: number | LiveNumber): number {
  const isGiven = typeof value === 'number';
  return useSyncExternalStore(isGiven ? subscribeToNothing : value.subscribe, () => (isGiven ? value : value.read()));
}

function subscribeToNothing(): () => void {
  return () => undefined;
}
