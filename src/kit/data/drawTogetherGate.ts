import { createContext } from 'react';

import { createListeners } from '@/core/listeners';

export type Gate = ReturnType<typeof createGate>;

/** How long the parts that a screen could do without may hold it back, once the others are there. */
const PATIENCE_MS = 2500;

/** Set by `DrawTogether`. `useLoad` holds the gate by itself until it has its first answer. */
export const GateContext = createContext<Gate | null>(null);

/** Opens for good once everything that holds it has let go, or only optional parts are late. */
export function createGate() {
  const listeners = createListeners();
  const held = { required: 0, optional: 0 };
  let patience: ReturnType<typeof setTimeout> | undefined;
  let round = 0;

  function nextRound(): void {
    round += 1;
    listeners.tell();
  }

  function open(): void {
    clearTimeout(patience);
    if (round === 0) nextRound();
  }

  function settle(): void {
    if (round > 0 || held.required > 0) return;
    if (held.optional === 0) open();
    else patience ??= setTimeout(open, PATIENCE_MS);
  }

  return {
    subscribe: listeners.add,
    /** 0 while the gate is closed. It grows whenever the parts may be arranged anew. */
    round: () => round,
    nextRound,
    settle,
    /** Keeps the gate closed until the returned function is called. */
    hold(part: keyof typeof held): () => void {
      held[part] += 1;
      return () => {
        held[part] -= 1;
        // What has just arrived may draw parts with loads of their own, which hold the gate in the same commit.
        queueMicrotask(settle);
      };
    },
    /** For unmounting. */
    stop(): void {
      clearTimeout(patience);
      patience = undefined;
    },
  };
}
