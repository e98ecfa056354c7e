/*
 * Runs the account calls against a fake service and checks what callers rely on: defaults for
 * empty answers, the path and query that are sent, and the shape of failures.
 */
import { fakeService, noAnswer, rawReply, refusal } from '@/core/testing/fakeService';

import { getGameNight, getMySessions, getReferralLeaderboard, revokeMySession, touchStreak } from './accountExtras';

/**
 * Returns a function, so the rejected promise is created when the request is made and not while
 * the table of replies is being set up.
 */
const fail = (reply: unknown) => () => Promise.reject(reply);

test('a success without data is an empty record', async () => {
  fakeService({ 'GET /v1/me/sessions': null, 'GET /v1/game-night': null });
  expect((await getMySessions('token')).data).toEqual({ sessions: [], devices: [] });
  expect((await getGameNight('token', null)).data).toEqual({});
});

// Unescaped, the slash in "a/b" would add a path segment. Zero is falsy, so a filter on truthiness
// would lose it.
test('a device id stays one path segment, and an offset of 0 is sent', async () => {
  const { requests } = fakeService({ 'POST /v1/me/sessions/a%2Fb/revoke': {}, 'POST /v1/me/streak': {} });
  await revokeMySession('token', 'a/b');
  await touchStreak('token', 0);
  expect(requests[1]?.query).toEqual({ offset_minutes: '0' });
});

// Covers a refusal by status, a refusal inside a 200 answer, and no answer, where the call's own
// fallback text is expected.
test.each([
  [refusal('Off.', { code: 'REFERRAL_OFF' }, 404), { message: 'Off.', code: 'REFERRAL_OFF' }],
  [rawReply(200, { success: false, message: 'Off.', code: 'REFERRAL_OFF' }), { message: 'Off.', code: 'REFERRAL_OFF' }],
  [noAnswer(), { message: "Couldn't load the leaderboard." }],
])("every failure has a message and keeps the service's code (%#)", async (reply, failure) => {
  fakeService({ 'GET /v1/me/referrals/leaderboard': fail(reply) });
  await expect(getReferralLeaderboard('token')).rejects.toMatchObject(failure);
});
