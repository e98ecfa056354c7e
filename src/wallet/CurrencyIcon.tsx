/*
 * Shows a bundled picture for ngn and usd, the flag text for other listed currencies, and nothing
 * for a code in neither table.
 */
import { Text } from 'react-native';

import { Picture } from '@/kit/controls/Picture';
import naira from '@assets/images/header/ngn.png';
import dollar from '@assets/images/header/usd.png';

import { WALLET_CURRENCY_FLAGS } from './walletFlags';

const PICTURES: Readonly<Record<string, number>> = { ngn: naira, usd: dollar };

/** The mark in the header's wallet pill; `currencyKey` is the lower-case code. */
export function CurrencyIcon({ currencyKey }: { readonly currencyKey: string }) {
  const picture = PICTURES[currencyKey];
  if (picture) return <Picture source={picture} style={{ width: 18, height: 18 }} />;
  // The pictures are keyed in lower case and the flags in upper case, so 'ghs' is looked up here
  // as 'GHS'.
  const flag = WALLET_CURRENCY_FLAGS[currencyKey.toUpperCase()];
  return flag ? <Text style={{ fontSize: 14 }}>{flag}</Text> : null;
}
