/*
 * Decides which ways to pay in a player is offered for a currency, from fixed tables plus two
 * pieces of live state: the platform's deposit switch and the player's personal account. The
 * options answer and the check of a new deposit both read the same rail list, so what is shown and
 * what is accepted agree.
 */
import type { DepositOptions, DepositRail, DepositRailOffer } from '../../../../src/wallet/depositTypes';
import { MONETIZATION } from '../../../seed/platform';
import type { Service } from '../../../service';

export type DepositCurrency = (typeof MONETIZATION.payments.deposit_currencies)[number];

type Offer = DepositRailOffer & { readonly rail: DepositRail };

export const USSD_BANKS = [
  { code: '901', name: 'Harmattan Bank' },
  { code: '902', name: 'Iroko Trust Bank' },
  { code: '903', name: 'Lagoon Savings Bank' },
  { code: '904', name: 'Baobab Microfinance Bank' },
];

export const MOMO_NETWORKS = [
  { code: 'MTN', name: 'MTN MoMo' },
  { code: 'TELECEL', name: 'Telecel Cash' },
  { code: 'AIRTELTIGO', name: 'AirtelTigo Money' },
];

/**
 * Fees are in basis points of the deposit: 150 on 20,000 minor units adds 300.
 */
const RAILS: Readonly<Record<DepositCurrency, readonly Offer[]>> = {
  NGN: [
    { rail: 'bank_transfer', customer_fee_bps: 0, median_credit_seconds: 25 },
    { rail: 'ussd', customer_fee_bps: 0, median_credit_seconds: 40 },
    { rail: 'opay', customer_fee_bps: 0, median_credit_seconds: null },
  ],
  GHS: [
    { rail: 'mobile_money', customer_fee_bps: 0, median_credit_seconds: 20 },
    { rail: 'bank_transfer', customer_fee_bps: 150, median_credit_seconds: 240 },
  ],
};

const PERSONAL_ACCOUNT_RAIL: Offer = { rail: 'static_account', customer_fee_bps: 0, median_credit_seconds: 15 };

/** The ways in which a player can pay in now. There are none while deposits are paused. */
export function railsFor(service: Service, playerId: string, currency: DepositCurrency): readonly Offer[] {
  if (!service.world.platform.flags.deposits_enabled) return [];
  // The permanent number is an NGN rail, and it counts once the player has opened one.
  const hasAccount = currency === 'NGN' && service.world.wallet.personalAccounts.has(playerId);
  // The spread builds a new array, so one player's account never changes the shared table.
  return hasAccount ? [...RAILS[currency], PERSONAL_ACCOUNT_RAIL] : RAILS[currency];
}

/**
 * The bank and network lists depend on the currency alone, so they are still sent while deposits
 * are paused and the rails are empty.
 */
export function depositOptions(service: Service, playerId: string, currency: DepositCurrency): DepositOptions {
  const { min_deposit_minor, max_deposit_minor } = MONETIZATION.deposit_limits[currency];
  return {
    currency,
    limits: { min_minor: min_deposit_minor, max_minor: max_deposit_minor },
    rails: railsFor(service, playerId, currency),
    ussd_banks: currency === 'NGN' ? USSD_BANKS : [],
    momo_networks: currency === 'GHS' ? MOMO_NETWORKS : [],
  };
}
