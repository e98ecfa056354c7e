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
  clearSpentInvite();
  await setPreference(KEY, text);
  await hydrateInvite();
  expect(rememberedInvite()).toBe(code);
  expect(await getPreference(KEY)).toBe(code && text);
});

test('the code of a link that opens the app outlives a stale one that is just being read', async () => {
  clearSpentInvite();
  await setPreference(KEY, stored(31));
  const hydrating = hydrateInvite();
  rememberInvite('new-1');
  await hydrating;
  expect(await getPreference(KEY)).toContain('NEW1');
});

test('a sign-up says which code brought the player and where they heard of the app', () => {
  clearSpentInvite();
  expect(signupExtras()).toEqual({ signup_source: { app_version: '1.0.0' } });
  rememberInvite('new-1');
  rememberHeardFrom('friend');
  expect(signupExtras()).toEqual({
    referral_code: 'NEW1',
    signup_source: { app_version: '1.0.0', heard_from: 'friend' },
  });
});
