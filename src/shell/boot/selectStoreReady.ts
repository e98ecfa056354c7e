import { ProcessStatusEnum } from '@/core/enums';
import type { RootState } from '@/store/rootReducer';

/** Whether the device's records have been read, or could not be. */
export function selectStoreReady({ appLoading, auth }: RootState): boolean {
  return [appLoading, auth].every(({ storeInitStatus }) => storeInitStatus === ProcessStatusEnum.COMPLETED);
}
