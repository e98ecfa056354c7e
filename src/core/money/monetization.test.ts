/*
 * Checks fees, limits, rake and deposit currencies against one fixed configuration, and the
 * invitation sentences against small ones built by `referral`. The fixed configuration prices GHS
 * both for the currency and for each payout method, so the cases show which rule wins.
 */
import { depositCurrencies, getRakePctForTier, type MonetizationConfig } from './monetization';
import { referLine, referLineFor, referOffers, referTerms } from './referralTerms';
import { calculateWithdrawalFeePreview, getMinimumWithdrawalMajor, payoutMethodOfCorridor } from './withdrawalFees';

/**
 * Both tier lists run from the higher bound to the lower, so the expected fees hold only if the
 * lookup does not depend on list order.
 */
const config: MonetizationConfig = {
  payments: { deposit_currencies: [] },
  withdrawal_fee: {
    NGN: { percentage_bps: 150, cap_minor: 100, min_withdrawal_minor: 50_000 },
    GHS: {
      percentage_bps: 900,
      flat_minor: 7,
      methods: {
        bank: {
          tiers: [
            { up_to_minor: null, flat_minor: 1000 },
            { up_to_minor: 10_000, flat_minor: 500 },
          ],
          percentage_bps: 100,
          min_withdrawal_minor: 1000,
        },
        mobile_money: {
          tiers: [
            { up_to_minor: 500, flat_minor: 30 },
            { up_to_minor: 100, flat_minor: 10 },
          ],
        },
      },
      min_withdrawal_minor: 9000,
    },
  },
  rake: { GOLD: { percentage_bps: 1250 } },
};

// Amounts and fees are major units, the rules minor. GHS 100 by bank is 10,000 minor, still inside
// the bounded tier: 500 plus 1% (100) is 600, so 6. GHS 250 by mobile money is above both bounds
// and pays the 30 of the highest tier. NGN 1000 would cost 1,500 at 1.5%, but the cap makes it
// 100.
test.each([
  [1000, 'NGN', null, 1],
  [250, 'GHS', 'bank', 12.5],
  [100, 'GHS', 'bank', 6],
  [250, 'GHS', 'mobile_money', 0.3],
  [100, 'GHS', null, 9.07],
  [-5, 'NGN', null, 0],
  [100, 'USD', null, 0],
] as const)('withdrawing %d %s by %s costs %d', (amount, currency, method, fee) => {
  expect(calculateWithdrawalFeePreview(amount, currency, config, method)).toBe(fee);
});

test('limits, rake and currencies, with and without a rule for them', () => {
  expect(getMinimumWithdrawalMajor('GHS', config, 'bank')).toBe(10);
  // NGN has no rules by method, so the currency's own 50,000 minor applies.
  expect(getMinimumWithdrawalMajor('NGN', config, 'bank')).toBe(500);
  expect(getMinimumWithdrawalMajor('NGN', null)).toBeNull();
  expect([getRakePctForTier('GOLD', config), getRakePctForTier('FREE', config)]).toEqual([12.5, 0]);
  // An empty list in the configuration counts as none, which gives the default pair.
  expect(depositCurrencies(config)).toEqual(['NGN', 'GHS']);
  expect(['NG:BANK', 'gh:momo', ''].map(payoutMethodOfCorridor)).toEqual(['bank', 'mobile_money', null]);
});

/**
 * `more` is spread last, so a case can override `enabled` as well as add conditions.
 */
const referral = (referrer: number, referee: number, more = {}) => ({
  referral: {
    enabled: true,
    reward_to_referrer: { NGN: referrer, GHS: 5000 },
    reward_to_referee: { NGN: referee },
    ...more,
  },
});

test.each([
  [referral(50_000, 50_000), 'Invite a friend: you both get ₦500 bonus when they make their first deposit.'],
  [
    referral(50_000, 20_000, { qualify_on: 'signup' }),
    'Invite a friend: you get ₦500 and they get ₦200 bonus when they sign up.',
  ],
  [
    referral(0, 20_000, { min_qualifying_deposit_minor: { NGN: 100_000 } }),
    'Invite a friend: they get ₦200 bonus when they make a first deposit of ₦1,000 or more.',
  ],
  [referral(0, 0), null],
  [referral(50_000, 0, { enabled: false }), null],
])('the invitation of %j', (terms, line) => {
  expect(referLine(terms, 'NGN')).toBe(line);
});

test('offers in several currencies make one sentence', () => {
  const both = referral(50_000, 0);
  // Codes are upper-cased before duplicates go, and blank ones are dropped: five entries leave
  // two.
  expect(referOffers(both, ['ngn', 'NGN', '', null, 'GHS']).map(({ currency }) => currency)).toEqual(['NGN', 'GHS']);
  expect(referLineFor(both, ['NGN', 'GHS'])).toBe(
    'Invite a friend: you get ₦500 bonus when they make their first deposit, or GH₵50 bonus when they make their first deposit.',
  );
  expect(referTerms(both, null)?.inviterPaid).toBe(true);
});
