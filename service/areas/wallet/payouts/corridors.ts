/*
 * Lists the routes by which a player can be paid out, and the banks to choose from in each
 * country. The corridors are data for two readers: the app builds its form from `fields`, and
 * `payoutAccounts.ts` checks the submitted values against the same entry. That code also relies on
 * the ids, country codes and flags, so an entry here changes behaviour as well as text.
 */
import type { PayoutBank, PayoutCorridor, PayoutCorridorField } from '../../../../src/wallet/payoutTypes';
import { MOMO_NETWORKS, USSD_BANKS } from '../deposits/depositOffers';

/**
 * Keyed by a corridor's `country_code`. A submitted `bank_code` is looked up here, so a bank
 * missing from its country's list cannot be used for a new account.
 */
export const BANKS: Partial<Record<string, readonly PayoutBank[]>> = {
  NG: [
    ...USSD_BANKS,
    { code: '905', name: 'Calabash Commercial Bank' },
    { code: '906', name: 'Kolanut Merchant Bank' },
    { code: '907', name: 'Plateau Heritage Bank' },
  ],
  GH: [
    { code: '801', name: 'Kente Union Bank' },
    { code: '802', name: 'Adinkra Savings and Loans' },
    { code: '803', name: 'Lake Volta Trust Bank' },
  ],
};

/**
 * The pattern is regular expression source held in a string, hence the doubled backslashes.
 * `holderOf` separately demands 10 to 13 digits, so a pattern wider than that would admit numbers
 * which then fail there.
 */
const bankFields = (pattern: string, help_text: string): PayoutCorridorField[] => [
  { key: 'bank_code', label: 'Bank', type: 'bank_select', required: true },
  { key: 'account_number', label: 'Account number', type: 'number', required: true, pattern, help_text },
  { key: 'account_name', label: 'Account name', type: 'text', required: true, autofill: 'resolve_account' },
];

/**
 * An id ending in `:BANK` lets a matching account lock the player's legal name.
 * `supports_resolve_account` makes the holder's name come from the bank, and needs a list in
 * `BANKS`. A `coming_soon` corridor is still sent to the app but refused when an account is added.
 */
export const CORRIDORS: readonly PayoutCorridor[] = [
  {
    id: 'NG:BANK',
    label: 'Nigerian bank account',
    country_code: 'NG',
    currency: 'NGN',
    provider: 'DEMO_PAY',
    supports_resolve_account: true,
    fields: bankFields('^\\d{10}$', 'The 10 digits of your account number.'),
  },
  {
    id: 'GH:MOMO',
    label: 'Mobile money',
    country_code: 'GH',
    currency: 'GHS',
    provider: 'DEMO_PAY',
    fields: [
      {
        key: 'network',
        label: 'Network',
        type: 'mobile_money_provider_select',
        required: true,
        options: MOMO_NETWORKS.map(({ code, name }) => ({ value: code, label: name })),
      },
      {
        key: 'account_number',
        label: 'Mobile money number',
        type: 'number',
        required: true,
        pattern: '^\\d{10}$',
        depends_on: { field: 'network' },
      },
      { key: 'first_name', label: 'First name', type: 'text', required: true, prefill_from_user: 'first_name' },
      { key: 'last_name', label: 'Last name', type: 'text', required: true, prefill_from_user: 'last_name' },
    ],
  },
  {
    id: 'GH:BANK',
    label: 'Ghanaian bank account',
    country_code: 'GH',
    currency: 'GHS',
    provider: 'DEMO_PAY',
    supports_resolve_account: true,
    fields: bankFields('^\\d{10,13}$', '10 to 13 digits.'),
  },
  {
    id: 'ZA:BANK',
    label: 'South African bank account',
    country_code: 'ZA',
    currency: 'ZAR',
    provider: 'DEMO_PAY',
    coming_soon: true,
    coming_soon_note: 'Rand payouts are on their way.',
    fields: [],
  },
];
