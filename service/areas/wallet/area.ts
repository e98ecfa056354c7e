import type { Area } from '../../service';
import { walletRoutes } from './wallets';

/** Wallets, their history, deposits, withdrawals and gifts. */
export const walletArea: Area = {
  routes: [walletRoutes],
};
