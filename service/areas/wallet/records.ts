import type { WalletCurrency } from '../../../src/core/money/currencies';
import type { SentGift } from '../../../src/wallet/giftTypes';
import type { PayoutAccount } from '../../../src/wallet/payoutTypes';
import type { WithdrawalReceipt } from '../../../src/wallet/withdrawalTypes';
import type { Answers } from '../../core/once';
import { MONETIZATION } from '../../seed/platform';
import type { Deposit, ProviderPlan } from './deposits/deposits';
import type { PersonalAccount } from './deposits/personalAccounts';
import type { StoredGift } from './gifts/gifts';
import type { RowDetails } from './history/rowDetails';
import type { PayoutPlan } from './payouts/withdrawals';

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
  /** By player id. */
  readonly payoutAccounts: Map<string, PayoutAccount[]>;
  readonly receipts: Answers<WithdrawalReceipt>;
  payoutPlan: PayoutPlan;
  chargesUnplayed: boolean;
  /** By id, oldest first. */
  readonly gifts: Map<string, StoredGift>;
  readonly sentGifts: Answers<SentGift>;
};

export const newWalletRecords = (): WalletRecords => ({
  purses: new Map(),
  rowDetails: new Map(),
  deposits: new Map(),
  personalAccounts: new Map(),
  providerPlan: { outcome: 'credit', afterSeconds: 12 },
  payoutAccounts: new Map(),
  receipts: new Map(),
  payoutPlan: { outcome: 'completed', afterSeconds: 6 },
  chargesUnplayed: MONETIZATION.unplayed_cashout_fee.enabled,
  gifts: new Map(),
  sentGifts: new Map(),
});
