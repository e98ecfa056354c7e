/*
 * Checks the texts written for invites and wins, then the choice of community chat for a posted
 * invite. The text tests call pure functions, while the posting tests run against a faked service
 * and look at which conversation received the message.
 */
import { followSession } from '@/core/auth/sessionEpoch';
import { JOIN_LINK_BASE, WEB_ORIGIN } from '@/core/settings/settings';
import { fakeService } from '@/core/testing/fakeService';

import type { InviteLinkSummary } from './groupTypes';
import { postInviteToCommunity } from './inviteActions';
import { inviteLine, inviteMessage, winShareText } from './inviteTexts';

// An empty module is enough, because no test here opens the share sheet.
jest.mock('@/platform/share', () => ({}));

const INFO = { code: 'K7Q2', gameName: 'Sudoku', entryPrice: 50_000, currency: 'NGN', isLeaderboard: false };

test("an invite is the service's text, or a built one when that is blank", () => {
  expect(inviteMessage({ ...INFO, shareText: ' Come and play! ' }).message).toBe('Come and play!');
  expect(inviteMessage({ ...INFO, shareText: '  ' }).message).toBe(
    `🎮 Sudoku · ₦500 entry\nJoin my game on Brevanto.\n👉 ${WEB_ORIGIN}/invite/join/K7Q2 (or enter code K7Q2 in the app)`,
  );
});

// The first case has no prize and no game name, so the amount drops out and "a game" fills in. In
// the second, 1250 minor units read as GH₵12.50.
test.each([
  [{ rank: 1, amount: 0 }, 'I won playing a game'],
  [{ rank: 22, amount: 1250, gameName: '2048' }, 'I came 22nd and won GH₵12.50 playing 2048'],
])('a shared win %j', (win, claim) => {
  expect(winShareText({ ...win, currency: 'GHS' })).toBe(
    `🏆 ${claim} on Brevanto.\nToday's games 👉 ${JOIN_LINK_BASE}/open/user/home`,
  );
});

// The cases cover a free game with seats, an invite with hardly any fields, a leaderboard without
// a member count, and a closed group. The closing time is matched by its shape only, not by an
// exact hour.
test.each<[Partial<InviteLinkSummary>, string | RegExp]>([
  [
    { can_join: true, game_name: 'Sudoku', entry_price: 0, member_count: 3, group_users_limit: 5 },
    /^Sudoku · Free entry · 3 of 5 in$/,
  ],
  [{ can_join: true }, /^Daily pot$/],
  [
    { is_member: true, is_leaderboard: true, game_name: '2048', joinable_until: '2027-03-01T15:05:00Z' },
    /^Daily pot · 2048 · 0 playing · closes \d+:\d\d/,
  ],
  [{ status: 'CANCELLED' }, /^Daily pot · Cancelled · entries refunded$/],
])('the line of an invite %j', (fields, line) => {
  const invite = { group_id: 'g', tournament_id: 't', tournament_name: 'Daily pot', status: 'FILLING' } as const;
  expect(inviteLine({ ...invite, ...fields })).toMatch(line);
});

describe('posting an invite', () => {
  beforeAll(() => followSession({ isLoggedIn: true, user: { id: 'ada' } }));

  const naija = { id: 'ng', is_default_community: true, community_scope: 'NG' };
  // Has no community_scope, which counts as 'GLOBAL'.
  const world = { id: 'world', is_default_community: true };
  // Its scope matches GHS, but it isn't a default community and so must never be chosen.
  const friends = { id: 'friends', community_scope: 'GH' };

  // USD has no community of its own and goes to the global one, even when that is listed second.
  // For GHS only the friends chat has the scope 'GH', so the first real community, 'ng', is taken.
  test.each([
    ['NGN', [world, naija], 'ng'],
    ['USD', [naija, world], 'world'],
    ['GHS', [friends, naija, world], 'ng'],
  ])('a game in %s goes to its community, else to the first', async (currency, conversations, target) => {
    // Only the expected conversation has a route for posting.
    const route = `POST /v1/conversations/${target}/messages`;
    const service = fakeService({
      'GET /v1/conversations': { conversations },
      [route]: { id: 'm', unique_hash: 'm', created: '' },
    });
    await expect(postInviteToCommunity({ ...INFO, currency }, 'token')).resolves.toBe(target);
    expect(service.sent(route)[0]?.body).toMatchObject({ message: expect.stringContaining('K7Q2') });
  });

  // The friends chat is the only conversation, so nothing is left after the filter and the call
  // must reject before it posts.
  test('never lands in a chat that is not a community', async () => {
    fakeService({ 'GET /v1/conversations': { conversations: [friends] } });
    await expect(postInviteToCommunity(INFO, 'token')).rejects.toThrow("We couldn't find the Community chat.");
  });
});
