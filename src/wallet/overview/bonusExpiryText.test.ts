/*
 * Checks that the expiry wording follows calendar days and not elapsed hours.
 */
import { bonusExpiryText } from './bonusExpiryText';

/**
 * Months count from 0, so 2 is March. At 23:00, a bonus ending 61 minutes later already expires
 * tomorrow.
 */
const lateOnThe6th = new Date(2026, 2, 6, 23, 0).getTime();

test.each([
  [new Date(2026, 2, 5, 23, 59), /^$/],
  [new Date(2026, 2, 6, 23, 59), /^expires today$/],
  [new Date(2026, 2, 7, 0, 1), /^expires tomorrow$/],
  [new Date(2026, 2, 13, 23, 59), /^expires in 7 days$/],
  [new Date(2026, 2, 14, 0, 1), /^expires (14 Mar|Mar 14)$/],
  ['soon', /^$/],
])('days are counted by the calendar: %s', (expiry, text) => {
  expect(bonusExpiryText(expiry, lateOnThe6th)).toMatch(text);
});
