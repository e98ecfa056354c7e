import { useAppSelector } from '@/store/hooks';

/** Whether support is looking at a player's account: whatever changes something hides then. */
export function useReadOnlySession(): boolean {
  return useAppSelector((state) => Boolean(state.auth.supportView?.readOnly));
}
