/*
 * Checks the wording of a top-up's age around the unit limits, against a fixed clock.
 */
import { accountStatusLine } from './accountStatusLine';

const NOW = Date.UTC(2026, 2, 5);

// The unit is chosen before rounding, hence "60 min" and "24 h". A time five minutes ahead reads
// "just now".
test.each([
  [-5, 500_000, ' · last top-up ₦5,000.00 just now'],
  [59.5, 500_000, ' · last top-up ₦5,000.00 60 min ago'],
  [23.5 * 60, 500_000, ' · last top-up ₦5,000.00 24 h ago'],
  [1.6 * 1440, 500_000, ' · last top-up ₦5,000.00 2 days ago'],
  [10, 0, ''],
])('a top-up %d minutes ago of %i', (minutes, last_credit_minor, rest) => {
  const last_credit_at = new Date(NOW - minutes * 60_000).toISOString();
  const account = { account_number: '1', bank_name: 'B', account_name: 'A', last_credit_at, last_credit_minor };
  expect(accountStatusLine(account, '₦', NOW)).toBe(`Ready to receive${rest}`);
});
