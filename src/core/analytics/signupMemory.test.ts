/*
 * Covers the memory of an invite code: how it is normalised, how long a stored one lasts, and how
 * it reaches the sign-up request. The module's variables outlive each test, so tests that depend
 * on them clear the invite first.
 */
import { getPreference, setPreference } from '@/core/device/preferences';

import {
  clearSpentInvite,
  hydrateInvite,
  isInviteCode,
  normaliseInviteCode,
  rememberedInvite,
  rememberHeardFrom,
  rememberInvite,
  signupExtras,
} from './signupMemory';

const KEY = 'qlr:signup_invite';
const DAY_MS = 24 * 3600 * 1000;
const stored = (days: number) => JSON.stringify({ code: 'ABC123', at: Date.now() - days * DAY_MS });

// Thirty letters are valid because they are cut to 24 before the check; a number reads as an empty
// code.
test.each([
  ['ab-12 cd', 'AB12CD', true],
  ['ab', 'AB', false],
  ['x'.repeat(30), 'X'.repeat(24), true],
  [7, '', false],
])('the invite code %s reads as %s', (text, code, isValid) => {
  expect([normaliseInviteCode(text), isInviteCode(text)]).toEqual([code, isValid]);
});

test.each([
  ['29 days old', stored(29), 'ABC123'],
  ['31 days old', stored(31), null],
  ['no record', 'ABC123', null],
])('a stored invite that is %s', async (_, text, code) => {
  // A code left in memory would win over the stored one.
  clearSpentInvite();
  await setPreference(KEY, text);
  await hydrateInvite();
  expect(rememberedInvite()).toBe(code);
  // A fresh record stays stored unchanged; a stale or unreadable one is removed.
  expect(await getPreference(KEY)).toBe(code && text);
});

test('an invite code from the launch link is kept while a stale stored one is being read', async () => {
  clearSpentInvite();
  await setPreference(KEY, stored(31));
  // Not awaited yet, so the new code arrives during the read; the stale record's removal must then
  // be skipped.
  const hydrating = hydrateInvite();
  rememberInvite('new-1');
  await hydrating;
  expect(await getPreference(KEY)).toContain('NEW1');
});

test('the sign-up request carries the invite code and the heard-from answer', () => {
  clearSpentInvite();
  expect(signupExtras()).toEqual({ signup_source: { app_version: '1.0.0' } });
  rememberInvite('new-1');
  rememberHeardFrom('friend');
  expect(signupExtras()).toEqual({
    referral_code: 'NEW1',
    signup_source: { app_version: '1.0.0', heard_from: 'friend' },
  });
});
