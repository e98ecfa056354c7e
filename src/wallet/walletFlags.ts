/** Marks a wallet in the headers, where the dollar stands for every global game. */
export const WALLET_CURRENCY_FLAGS: Readonly<Record<string, string>> = {
  NGN: '🇳🇬',
  GHS: '🇬🇭',
  ZAR: '🇿🇦',
  USD: '🌍',
};

export function walletFlag(currency: string): string {
  return WALLET_CURRENCY_FLAGS[currency] ?? '💳';
}
