/*
 * Turns an amount, a balance and, where there is one, the service's quote into the figures of a
 * withdrawal. The terms drawn from the config give a preview fee, and a matching quote takes its
 * place. The total debit decides whether the balance suffices, and the hint and the total fee are
 * worked out from it.
 */
import { getCurrencySymbol } from '@/core/money/currencies';
import type { MonetizationConfig } from '@/core/money/monetization';
import { withdrawalTerms } from '@/core/money/withdrawalFees';
import { formatMinor } from '@/wallet/payInTexts';
import type { WithdrawalQuote } from '@/wallet/withdrawalTypes';

export const DELAYED_PAYOUT_NOTE =
  "Your withdrawal is safe. It may take a little longer than usual to arrive. You don't need to do anything, and we'll notify you the moment it lands.";

type Facts = {
  readonly amount: number;
  readonly currency: string;
  readonly balance: number;
  readonly corridorId: string | null | undefined;
  readonly config: MonetizationConfig | null;
  readonly quote: WithdrawalQuote | undefined;
};

export type WithdrawalFigures = ReturnType<typeof withdrawalFigures>;

/** What a withdrawal costs, in minor units: by the service's quote when that is for this amount, else by our preview. */
export function withdrawalFigures({ amount, currency, balance, corridorId, config, quote: received }: Facts) {
  const money = (minor: number) => formatMinor(minor, getCurrencySymbol(currency));
  // A quote that leaves out its currency or amount counts as matching. One for 5000 is dropped
  // once the amount is 6000, and the preview fee applies.
  const isForThis = (received?.currency ?? currency) === currency && (received?.amount ?? amount) === amount;
  const quote = isForThis ? received : undefined;
  const { fee: previewFee, minimum, maximum } = withdrawalTerms(amount, currency, config, corridorId);
  // With an amount of 10000 and a preview fee of 150 the debit is 10150, so a balance of 10100 is
  // insufficient although it covers the amount.
  const totalDebit = quote?.total_debit ?? amount + previewFee;
  const isInsufficient = totalDebit > balance;

  function limitHint(): string | null {
    // The order decides which hint wins: a shortfall is told before a limit that is also broken.
    if (amount <= 0) return null;
    if (isInsufficient) {
      const parts = `${money(amount)} + ${money(totalDebit - amount)} fee`;
      return `You need ${money(totalDebit)} for this (${parts}) and you have ${money(balance)}.`;
    }
    if (minimum !== null && amount < minimum) return `Minimum withdrawal is ${money(minimum)}.`;
    return maximum !== null && amount > maximum ? `Maximum per withdrawal is ${money(maximum)}.` : null;
  }

  // A config shows the fees unless its flag is exactly false; without a config they wait for a
  // matching quote.
  return {
    money,
    amount,
    balance,
    quote,
    totalDebit,
    isInsufficient,
    limitHint: limitHint(),
    showFees: config ? config.show_fee_on_withdraw !== false : quote !== undefined,
    platformFee: quote?.withdrawal_fee ?? previewFee,
    totalFee: totalDebit - amount,
    waitNote: quote?.payout_speed === 'delayed' ? quote.payout_note || DELAYED_PAYOUT_NOTE : null,
  };
}
