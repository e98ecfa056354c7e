import { fetchWallets } from '@/core/money/walletSlice';
import { useOnFocus } from '@/kit/data/useOnFocus';
import { useAppDispatch } from '@/store/hooks';

/** For screens that show a balance: another device may have spent the money, or a payment may have arrived. */
export function useFreshWallets(): void {
  const dispatch = useAppDispatch();
  useOnFocus(() => void dispatch(fetchWallets('freshen')));
}
