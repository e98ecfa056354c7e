import { ProcessStatusEnum } from '@/core/enums';
import type { RootState } from '@/store/rootReducer';

/** Whether the stored start-up flags and session have been read, or the reads have failed. */
export function selectStoreReady({ appLoading, auth }: RootState): boolean {
  return [appLoading, auth].every(({ storeInitStatus }) => storeInitStatus === ProcessStatusEnum.COMPLETED);
}
