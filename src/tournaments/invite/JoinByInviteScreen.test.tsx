/*
 * Drives the invite screen with faked lookups and checks where the player ends up or which message
 * appears. Each test opens the same code and varies only the answer: immediate, refused, late, or
 * arriving after the player has left.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { deferred } from '@/core/testing/deferred';
import { type FakeRoutes, noAnswer, refusal } from '@/core/testing/fakeService';
import { renderScreen } from '@/kit/testing/renderScreen';

import { JoinByInviteScreen } from './JoinByInviteScreen';

const LOOKUP = 'GET /v1/groups/by-invite-code/K7Q2';
/**
 * Neither is_member nor can_join is set, so on its own this invite counts as closed, and a test
 * adds the flag it needs. The price is in minor units: 50_000 reads as ₦500.
 */
const INVITE = { group_id: 'g', tournament_id: 't', status: 'FILLING', game_name: 'Sudoku', entry_price: 50_000 };

const open = (answer: FakeRoutes[string]) =>
  renderScreen(<JoinByInviteScreen code="K7Q2" />, { routes: { [LOOKUP]: answer } });

test.each([
  [{ is_member: true }, '/user/tournaments/group/g'],
  [{ can_join: true }, '/user/tournaments/detail?id=t&invite_code=K7Q2&autojoin=1'],
])('%j is forwarded to %s', async (fields, location) => {
  const app = await open({ ...INVITE, ...fields });
  expect(app.location()).toBe(location);
});

// The refusal with a message shows that message, and the blank one gets the screen's own text. A
// request without any answer must not claim that the invite doesn't exist, so its title differs.
test.each([
  [{ ...INVITE, status: 'CANCELLED' }, /^Sudoku · ₦500 entry\s+This game was cancelled/],
  [() => Promise.reject(refusal('No game has this code.', {}, 404)), 'No game has this code.'],
  [() => Promise.reject(refusal('', {}, 404)), "We couldn't find that invite."],
  [() => Promise.reject(noAnswer()), "Couldn't open your invite"],
])('an invite that leads nowhere says why (%#)', async (answer, text) => {
  await open(answer);
  expect(screen.getByText(text)).toBeOnTheScreen();
});

test('a slow answer offers a retry and still counts when it arrives', async () => {
  const answer = deferred<object>();
  const app = await open(() => answer.promise);
  // Exactly the delay after which the hook calls a lookup slow.
  await app.pass(10_000);
  // The retry starts a new lookup, which puts the loading text back. Both requests wait on the
  // same promise, so resolving it once answers the retry too.
  await app.after(() => fireEvent.press(screen.getByRole('button', { name: 'Try again' })));
  expect(screen.getByText('Looking up your invite…')).toBeOnTheScreen();
  await app.after(() => answer.resolve({ ...INVITE, is_member: true }));
  expect(app.location()).toBe('/user/tournaments/group/g');
});

test('an answer that arrives after the player has left moves nobody, and a return asks again', async () => {
  const answer = deferred<object>();
  const app = await open(() => answer.promise);
  await app.blur();
  // This answer would forward the player if the screen still had focus.
  await app.after(() => answer.resolve({ ...INVITE, can_join: true }));
  expect(app.location()).toBe('/elsewhere');

  // The new answer has to be in place before the focus returns, because that return sends the next
  // lookup. Seeing the closed panel proves that the earlier can_join answer wasn't used again.
  app.service.routes[LOOKUP] = { ...INVITE, status: 'STARTED' };
  await app.focus();
  expect(screen.getByText('This game is closed')).toBeOnTheScreen();
});
