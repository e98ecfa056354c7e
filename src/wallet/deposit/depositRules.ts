import { formatMoneyMinor } from '@/core/money/formatMoney';
import type { DepositOptions, DepositRail, DepositStartRequest } from '@/wallet/depositTypes';

import type { DepositForm } from './depositMachine';

const MOBILE_NUMBER = { minDigits: 9, maxLength: 15 } as const;

/** A link may name a currency that the player has no wallet for, such as the price currency of a global tournament. */
export function currencyInUse(chosen: string, depositWallets: readonly { readonly currency: string }[]): string {
  return (depositWallets.find(({ currency }) => currency === chosen) ?? depositWallets[0])?.currency ?? chosen;
}

/** Why the amount can't be deposited, or null. Without options the service alone checks the limits. */
export function amountProblem(amountMinor: number, options: DepositOptions | null): string | null {
  if (amountMinor <= 0) return 'Enter an amount to continue.';
  if (!options) return null;
  const { min_minor: min, max_minor: max } = options.limits;
  if (amountMinor < min) return `The minimum deposit is ${formatMoneyMinor(min, options.currency)}.`;
  if (max > 0 && amountMinor > max) return `The maximum deposit is ${formatMoneyMinor(max, options.currency)}.`;
  return null;
}

/** What the rail still needs to know, or null. */
export function railProblem(rail: DepositRail, { ussdBank, network, mobileNumber }: DepositForm): string | null {
  if (rail === 'ussd' && !ussdBank) return 'Choose your bank first.';
  const hasNumber = mobileNumber.replace(/\D/g, '').length >= MOBILE_NUMBER.minDigits;
  if (rail === 'mobile_money' && !(network && hasNumber))
    return 'Choose your network and enter your mobile money number.';
  return null;
}

/** The fields of a start that only one rail has. */
export function railFields(rail: DepositRail, form: DepositForm): Partial<DepositStartRequest> {
  if (rail === 'ussd') return { ussd_bank_code: form.ussdBank ?? undefined };
  return rail === 'mobile_money' ? { momo_network: form.network ?? undefined, momo_phone: form.mobileNumber } : {};
}

export function cleanMobileNumber(typed: string): string {
  return typed.replace(/[^\d+]/g, '').slice(0, MOBILE_NUMBER.maxLength);
}
