import { fetchWallets } from '@/core/money/walletSlice';
import { useReconnect } from '@/core/socket/useSocket';
import { useSocketEvent } from '@/core/socket/useSocketEvent';
import { useAppDispatch } from '@/store/hooks';

/** Reloads the wallets when the service moves money, so that the header's balance is true on every screen. */
export function useLiveWallets(): void {
  const dispatch = useAppDispatch();
  const reload = () => void dispatch(fetchWallets());
  useSocketEvent('wallet:credited', reload);
  useSocketEvent('wallet:withdrawal-updated', reload);
  // A prize, a refund and a gift that came back have no event of their own.
  useSocketEvent('user:notification', ({ category }) => {
    if (category === 'transactional') reload();
  });

  // Events that fell into a gap of the connection are never sent again.
  useReconnect(reload);
}
