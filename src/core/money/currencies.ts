/**
 * Defines the currency, wallet and transaction codes as constant objects, each paired with a union
 * type of the same name, so that a code serves both as a value and as a type. Tables keyed by
 * those codes hold the display texts, and three small functions look up loose input from outside.
 * A code that the tables lack gives a fallback and not an error.
 */
export const WalletCurrency = { NGN: 'NGN', GHS: 'GHS', ZAR: 'ZAR', USD: 'USD' } as const;
export type WalletCurrency = keyof typeof WalletCurrency;

export const WalletType = { LOCAL: 'LOCAL', GLOBAL: 'GLOBAL' } as const;
export type WalletType = keyof typeof WalletType;

/** The currencies that a player can hold a wallet in; the others appear only in prices. */
export const PLAYER_WALLET_CURRENCIES: readonly WalletCurrency[] = ['NGN', 'GHS'];

/**
 * Each country's local currency, by upper-case country code.
 * @public
 */
export const SUPPORTED_LOCAL_CURRENCIES: Readonly<Record<string, WalletCurrency | undefined>> = {
  NG: 'NGN',
  GH: 'GHS',
  ZA: 'ZAR',
};

export const CURRENCY_SYMBOLS: CurrencyTexts = { NGN: '₦', GHS: 'GH₵', ZAR: 'R', USD: '$' };

export const CURRENCY_NAMES: CurrencyTexts = {
  NGN: 'Nigerian Naira',
  GHS: 'Ghanaian Cedi',
  ZAR: 'South African Rand',
  USD: 'US Dollar',
};

export const CURRENCY_FLAGS: CurrencyTexts = { NGN: '🇳🇬', GHS: '🇬🇭', ZAR: '🇿🇦', USD: '🇺🇸' };

/** @public */
export const TransactionType = {
  DEPOSIT: 'DEPOSIT',
  WITHDRAWAL: 'WITHDRAWAL',
  TOURNAMENT_ENTRY: 'TOURNAMENT_ENTRY',
  TOURNAMENT_WIN: 'TOURNAMENT_WIN',
  REFUND: 'REFUND',
  BONUS: 'BONUS',
  BONUS_DEBIT: 'BONUS_DEBIT',
} as const;
export type TransactionType = keyof typeof TransactionType;

/** @public */
export const TransactionStatus = {
  PENDING: 'PENDING',
  COMPLETED: 'COMPLETED',
  FAILED: 'FAILED',
  CANCELLED: 'CANCELLED',
  REFUNDED: 'REFUNDED',
} as const;
export type TransactionStatus = keyof typeof TransactionStatus;

/** @public */
export const PaymentProvider = { PAYSTACK: 'PAYSTACK', FLUTTERWAVE: 'FLUTTERWAVE', WALLET: 'WALLET' } as const;
export type PaymentProvider = keyof typeof PaymentProvider;

/**
 * Compares exactly and accepts a value of any type: "GHS" passes, while "ghs", "USD" and null do
 * not. The wallet slice filters its list with this.
 */
export function isPlayerWalletCurrency(code: unknown): code is WalletCurrency {
  return PLAYER_WALLET_CURRENCIES.some((currency) => currency === code);
}

/**
 * The code must already be upper-case: "ngn" misses the table and reads "$", as null does.
 */
export function getCurrencySymbol(code: string | null | undefined): string {
  return CURRENCY_SYMBOLS[code ?? ''] ?? '$';
}

/**
 * Upper-cases the country first, so "ng" finds NGN. A country without an entry gives null and no
 * default currency, so the caller has to handle that case.
 */
export function getLocalCurrency(countryCode: string | null | undefined): WalletCurrency | null {
  return SUPPORTED_LOCAL_CURRENCIES[countryCode?.toUpperCase() ?? ''] ?? null;
}

/** Codes come from the service, so any text may look one up. */
type CurrencyTexts = Readonly<Record<WalletCurrency, string>> & Readonly<Record<string, string | undefined>>;
