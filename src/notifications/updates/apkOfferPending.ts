import { useSyncExternalStore } from 'react';

import { createListeners } from '@/core/listeners';

let isPending = false;
const listeners = createListeners();

/** While a whole new version is on offer, the restart card waits: that version brings the newer scripts too. */
export function setApkOfferPending(value: boolean): void {
  if (value === isPending) return;
  isPending = value;
  listeners.tell();
}

export function useApkOfferPending(): boolean {
  return useSyncExternalStore(listeners.add, () => isPending);
}
