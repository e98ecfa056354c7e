import { useSyncExternalStore } from 'react';

import { createListeners } from '@/core/listeners';

export type Selection = ReturnType<typeof createSelection>;

/** The selected cell. It changes with every tap, so it lives outside the screen's state. */
export function createSelection() {
  const listeners = createListeners();
  let cell: number | null = null;
  return {
    subscribe: listeners.add,
    get: () => cell,
    set(next: number | null): void {
      cell = next;
      listeners.tell();
    },
  };
}

export function useHasSelection(selection: Selection): boolean {
  return useSyncExternalStore(selection.subscribe, () => selection.get() !== null);
}
