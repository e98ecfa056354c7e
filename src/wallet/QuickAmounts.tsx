/*
 * Offers a row of preset amounts for the currency and passes the pressed one to onChoose in major
 * units.
 */
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { ChipRow } from '@/kit/controls/ChipRow';

type Amounts = readonly number[];
/**
 * The two amounts differ in unit: amountMinor 500000 marks the 5000 chip, while 123456 becomes
 * 1234.56 and matches none.
 */
type Props = { readonly currency: string; readonly amountMinor: number; readonly onChoose: (major: number) => void };

/** In major units. Withdrawals offer the same amounts. */
const DEPOSIT_QUICK_AMOUNTS: Readonly<Record<string, Amounts | undefined> & { USD: Amounts }> = {
  NGN: [1000, 5000, 10_000, 25_000],
  GHS: [50, 100, 250, 500],
  ZAR: [100, 250, 500, 1000],
  USD: [10, 25, 50, 100],
};

/** Round amounts that save typing on the keypad. */
export function QuickAmounts({ currency, amountMinor, onChoose }: Props) {
  // An unlisted currency borrows the USD numbers but keeps its own formatting.
  const amounts = DEPOSIT_QUICK_AMOUNTS[currency] ?? DEPOSIT_QUICK_AMOUNTS.USD;
  return (
    <ChipRow
      label="Quick amounts"
      layout="fill"
      options={amounts.map((major) => ({ key: major, label: formatMoneyMinor(major * 100, currency) }))}
      value={amountMinor / 100}
      onChange={onChoose}
    />
  );
}
