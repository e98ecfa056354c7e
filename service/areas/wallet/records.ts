import type { WalletCurrency } from '../../../src/core/money/currencies';

/** Which wallets a player has opened and which one is in use. The balances are the ledger's. */
export type Purse = { readonly opened: WalletCurrency[]; preferred: WalletCurrency };

/** What this area keeps, as `service.world.wallet`. */
export type WalletRecords = {
  /** By player id. */
  readonly purses: Map<string, Purse>;
};

export const newWalletRecords = (): WalletRecords => ({ purses: new Map() });
