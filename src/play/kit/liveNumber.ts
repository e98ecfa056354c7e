import { useSyncExternalStore } from 'react';

/** A subscribable number of a running game. Only the component that shows it renders when it changes. */
export type LiveNumber = {
  subscribe(listener: () => void): () => void;
  read(): number;
};

/** The current value of a plain or a live number. */
export function useLiveNumber(value: number | LiveNumber): number {
  const isGiven = typeof value === 'number';
  return useSyncExternalStore(isGiven ? subscribeToNothing : value.subscribe, () => (isGiven ? value : value.read()));
}

function subscribeToNothing(): () => void {
  return () => undefined;
}
