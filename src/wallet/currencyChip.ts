import { CURRENCY_FLAGS } from '@/core/money/currencies';
import type { ChipOption } from '@/kit/controls/ChipRow';

/** A wallet as one choice of a `ChipRow`: its flag and its code. */
export function currencyChip({ currency }: { readonly currency: string }): ChipOption<string> {
  return { key: currency, label: `${CURRENCY_FLAGS[currency] ?? ''} ${currency}`.trim(), accessibilityLabel: currency };
}
