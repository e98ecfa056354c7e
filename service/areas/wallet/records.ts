import type { WalletCurrency } from '../../../src/core/money/currencies';
import type { Deposit, ProviderPlan } from './deposits/deposits';
import type { PersonalAccount } from './deposits/personalAccounts';
import type { RowDetails } from './history/rowDetails';

/** Which wallets a player has opened and which one is in use. The balances are the ledger's. */
export type Purse = { readonly opened: WalletCurrency[]; preferred: WalletCurrency };

/** What this area keeps, as `service.world.wallet`. */
export type WalletRecords = {
  /** By player id. */
  readonly purses: Map<string, Purse>;
  /** By the id of the ledger row. */
  readonly rowDetails: Map<string, RowDetails>;
  /** By reference, oldest first. */
  readonly deposits: Map<string, Deposit>;
  /** By player id. */
  readonly personalAccounts: Map<string, PersonalAccount>;
  /** What the payment provider does with the deposits that start from now on. */
  providerPlan: ProviderPlan;
};

export const newWalletRecords = (): WalletRecords => ({
  purses: new Map(),
  rowDetails: new Map(),
  deposits: new Map(),
  personalAccounts: new Map(),
  providerPlan: { outcome: 'credit', afterSeconds: 12 },
});
