/*
 * Checks the amount field from key presses to minor units, including pasted text and malformed
 * input.
 */
import { cleanAmountText, displayTypedAmount, parseAmountMinor, pressAmountKey, type AmountKey } from './typedAmount';

test.each<[AmountKey[], string]>([
  [['0', '0', '7'], '7'],
  [['.', '.', '5'], '0.5'],
  [['5', '.', '2', '5', '9'], '5.25'],
  [['backspace', '1', '.', 'backspace', '0'], '10'],
])('the keys %j type %s', (keys, text) => {
  expect(keys.reduce(pressAmountKey, '')).toBe(text);
});

// The text is cleaned first, as pasted input would be. "1.005" rounds to 101 minor units but still
// shows its three decimals.
test.each([
  ['', 0, '0'],
  ['1234.', 123400, '1,234.'],
  ['₦1,500.75.2', 150075, '1,500.75'],
  ['19.9', 1990, '19.9'],
  ['1.005', 101, '1.005'],
  ['.07', 7, '0.07'],
  ['001000000', 100000000, '1,000,000'],
])('%j is %i minor units and shows as %s', (typed, minor, shown) => {
  const text = cleanAmountText(typed);
  expect([parseAmountMinor(text), displayTypedAmount(text)]).toEqual([minor, shown]);
});

// These skip the cleaning, which would turn "1e3" into "13".
test.each(['-5', '1e3', '1.2.3', 'abc'])('%s is no amount', (text) => {
  expect(parseAmountMinor(text)).toBe(0);
});
