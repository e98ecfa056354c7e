/*
 * Compares formatted amounts with literal texts, which group by commas and use a decimal point, so
 * the run needs a locale that writes numbers this way.
 */
import { getCurrencySymbol } from './currencies';
import { formatMoneyMinor } from './formatMoney';

test.each([
  [150000, 'NGN', '₦1,500'],
  [199999, 'NGN', '₦1,999.99'],
  [5, 'GHS', 'GH₵0.05'],
  ['2000', 'GHS', 'GH₵20'],
  [1990, 'GHS', 'GH₵19.90'],
  [123456789, 'ZAR', 'R1,234,567.89'],
  [-150050, 'NGN', '₦-1,500.50'],
  [null, 'NGN', '₦0'],
  [100, 'XOF', '$1'],
])('%p minor units in %s read %s', (amount, code, text) => {
  expect(formatMoneyMinor(amount, code)).toBe(text);
});

test('codes are upper-case', () => {
  expect(getCurrencySymbol('ngn')).toBe('$');
});
