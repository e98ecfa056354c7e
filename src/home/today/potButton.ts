/*
 * Chooses the label of a pot's button from its price and the player's wallets: play, pay from the
 * other wallet, or add money. The checks run in that order, so a deposit is asked for only when
 * the other wallet has no balance.
 */
import type { Wallet } from '@/core/money/walletSlice';
import { money, shortfall } from '@/home/boardTexts';
import type { DailyBoard } from '@/home/homeTypes';
import type { FeeTier } from '@/tournaments/prizeTypes';

export type PotButton = { readonly label: string; readonly needsDeposit?: true };

type Funds = Pick<Wallet, 'currency' | 'balance' | 'bonus_balance'>;

const OTHER_CORRIDOR: Readonly<Record<string, string | undefined>> = { NGN: 'GHS', GHS: 'NGN' };

/** The pot's main button for a player who is not in it. Without a wallet in its currency, the join sheet decides. */
export function potButton(
  { entry_price, currency }: Pick<DailyBoard, 'entry_price' | 'currency'>,
  wallets: readonly Funds[],
  tiers: readonly FeeTier[] | undefined,
): PotButton {
  const code = currency.toUpperCase();
  const own = wallets.find((wallet) => wallet.currency === code);
  // Having no wallet in this currency counts as nothing missing, which leads to the plain play
  // label below.
  const missing = own ? shortfall(entry_price, own.balance, own.bonus_balance ?? 0, tiers) : 0;
  if (missing === 0) return { label: `Play for ${money(entry_price, currency)}` };
  // A currency outside the table gives undefined here, matches no wallet and ends at the deposit
  // label.
  const other = wallets.find((wallet) => wallet.currency === OTHER_CORRIDOR[code]);
  if (other && other.balance > 0) return { label: `Play · pay from your ${other.currency} wallet` };
  return { label: `Add ${money(missing, currency)} to play`, needsDeposit: true };
}
