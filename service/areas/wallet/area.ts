import type { Area } from '../../service';
import { bonusRoutes, expireBonusesDaily } from './bonus';
import { depositControl } from './deposits/depositControl';
import { depositRoutes } from './deposits/depositRoutes';
import { paymentPage } from './deposits/paymentPage';
import { personalAccountRoutes } from './deposits/personalAccounts';
import { historyRoutes } from './history/historyRoutes';
import { seedWalletPast } from './seedWalletPast';
import { walletRoutes } from './wallets';

/** Wallets, their history, deposits, withdrawals and gifts. */
export const walletArea: Area = {
  routes: [walletRoutes, bonusRoutes, historyRoutes, depositRoutes, personalAccountRoutes],
  pages: [paymentPage],
  control: [depositControl],
  seed: (service) => {
    seedWalletPast(service);
    expireBonusesDaily(service);
  },
};
