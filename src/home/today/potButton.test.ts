/*
 * Checks the button's label and deposit flag for a pot in NGN against different wallets, without
 * fee tiers. Amounts are in hundredths: 5000 is ₦50.
 */
import { potButton } from './potButton';

const naira = (balance: number, bonus_balance = 0) => ({ currency: 'NGN', balance, bonus_balance }) as const;
const cedi = (balance: number) => ({ currency: 'GHS', balance }) as const;

// In the second case the bonus of 9000 counts for only half the price, 2500, so ₦25 is missing.
test.each([
  ['enough money', 5000, [naira(2500, 2500)], { label: 'Play for ₦50' }],
  ['bonus beyond half', 5000, [naira(0, 9000), cedi(0)], { label: 'Add ₦25 to play', needsDeposit: true }],
  ['money in the other wallet', 5000, [naira(2000, 1000), cedi(1)], { label: 'Play · pay from your GHS wallet' }],
  ["no wallet in the pot's currency", 5000, [cedi(0)], { label: 'Play for ₦50' }],
  ['a free pot', 0, [naira(0)], { label: 'Play for Free' }],
])('%s', (_, entry_price, wallets, button) => {
  expect(potButton({ entry_price, currency: 'NGN' }, wallets, undefined)).toEqual(button);
});
