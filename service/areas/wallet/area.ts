/*
 * Gathers all that the wallet contributes to the service into one record: player routes, the
 * payment page, control routes for deposits and payouts, and the seeding of a fresh world. It
 * holds no logic of its own.
 */
import type { Area } from '../../service';
import { bonusRoutes, expireBonusesDaily } from './bonus';
import { depositControl } from './deposits/depositControl';
import { depositRoutes } from './deposits/depositRoutes';
import { paymentPage } from './deposits/paymentPage';
import { personalAccountRoutes } from './deposits/personalAccounts';
import { giftRoutes } from './gifts/giftRoutes';
import { historyRoutes } from './history/historyRoutes';
import { payoutAccountRoutes } from './payouts/payoutAccounts';
import { payoutControl } from './payouts/payoutControl';
import { withdrawalRoutes } from './payouts/withdrawalRoutes';
import { seedMoneyOut } from './seedMoneyOut';
import { seedWalletPast } from './seedWalletPast';
import { walletRoutes } from './wallets';

/** Wallets, their history, deposits, withdrawals and gifts. */
export const walletArea: Area = {
  routes: [
    walletRoutes,
    bonusRoutes,
    historyRoutes,
    depositRoutes,
    personalAccountRoutes,
    payoutAccountRoutes,
    withdrawalRoutes,
    giftRoutes,
  ],
  pages: [paymentPage],
  control: [depositControl, payoutControl],
  seed: (service) => {
    seedWalletPast(service);
    seedMoneyOut(service);
    // One call is enough, because each daily run schedules the next. Without it no bonus would
    // ever be taken back.
    expireBonusesDaily(service);
  },
};
