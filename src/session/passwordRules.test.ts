/*
 * Pins down how passwords are scored and refused, and what the list of common ones holds. Each row
 * goes through evaluatePassword and passwordRejectionReason together, so the ok flag and the
 * sentence shown to the player can't drift apart.
 */
import { COMMON_PASSWORDS_COUNT, evaluatePassword, isCommonPassword, passwordRejectionReason } from './passwordRules';

// Rows sit on the limits: seven characters score 0, and 128 pass where 129 are refused but keep
// their score of 4.
test.each([
  ['', 0, 'Weak', 'Password must be at least 8 characters'],
  ['v7#kQ2x', 0, 'Weak', 'Password must be at least 8 characters'],
  ['123456', 0, 'Weak', 'Password must be at least 8 characters'],
  [' QWERTY123 ', 0, 'Weak', 'This password is too common — please choose something less guessable'],
  ['mangrove', 1, 'Weak', null],
  ['mangroves77', 2, 'Fair', null],
  ['mangrovetree', 2, 'Fair', null],
  ['mangrovetrees1', 3, 'Good', null],
  ['green_mango_tree', 3, 'Good', null],
  ['green mango_tree', 4, 'Strong', null],
  ['a1'.repeat(64), 4, 'Strong', null],
  [`${'a1'.repeat(64)}a`, 4, 'Strong', 'Password must be 128 characters or fewer'],
])('%p scores %s', (password, score, label, reason) => {
  expect(evaluatePassword(password)).toMatchObject({ score, label, ok: reason === null });
  expect(passwordRejectionReason(password)).toBe(reason);
});

test("the list of common passwords includes the service's name and its countries", () => {
  // The size counts distinct words, so a new entry in the list means a new number here.
  expect(COMMON_PASSWORDS_COUNT).toBe(218);
  expect(['Brevanto123', 'naija123', 'iloveyou', null].map(isCommonPassword)).toEqual([true, true, true, false]);
});
