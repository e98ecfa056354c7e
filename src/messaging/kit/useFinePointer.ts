import { useSyncExternalStore } from 'react';

import { hasFinePointer, subscribeFinePointer } from '@/platform/finePointer';

/** Whether the device has a mouse or a trackpad. */
export function useFinePointer(): boolean {
  return useSyncExternalStore(subscribeFinePointer, hasFinePointer);
}
