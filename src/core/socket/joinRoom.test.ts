/*
 * Runs `joinRoom` against a fake socket that records what is sent and acknowledges it a microtask
 * later. The tests join subscribers, leave or drop the connection, and then compare the sent
 * events or the callbacks that ran. Emptying `fake.sent` first hides the subscribe events that
 * joining itself sends.
 */
import { fakeSocket } from '@/core/testing/fakeSocket';

import { joinRoom } from './joinRoom';

function join({ socket }: ReturnType<typeof fakeSocket>, id: string) {
  const member = { onEvent: jest.fn(), onRefused: jest.fn(), onJoin: jest.fn(), onRejoin: jest.fn() };
  return { ...member, leave: joinRoom(socket, 'group', id, ['group:settled'], member) };
}

test("a room is left when its last subscriber leaves, and delivers only its own group's events", () => {
  const fake = fakeSocket();
  const [lobby, chat] = [join(fake, 'g1'), join(fake, 'g1')];
  fake.sent.length = 0;
  chat.leave();
  for (const payload of [{ group_id: 'g2' }, null, { group_id: 'g1' }]) fake.receive('group:settled', payload);
  expect([lobby.onEvent.mock.calls.length, chat.onEvent.mock.calls.length, fake.sent]).toEqual([1, 0, []]);
  lobby.leave();
  expect(fake.sent).toEqual([{ event: 'group:unsubscribe', payload: { groupId: 'g1' } }]);
});

test('a room is joined again after a reconnection, unless it was left meanwhile', async () => {
  const fake = fakeSocket();
  const [kept, left] = [join(fake, 'g1'), join(fake, 'g2')];
  // Lets the first acknowledgements arrive while the connection has not dropped yet; they must not
  // count as a rejoin.
  await Promise.resolve();
  expect(kept.onRejoin).not.toHaveBeenCalled();
  fake.sent.length = 0;
  fake.receive('disconnect');
  // Offline, leaving sends no unsubscribe, and it removes the connect listener, so only g1 is
  // subscribed again.
  left.leave();
  fake.receive('connect');
  await Promise.resolve();
  expect(fake.sent).toEqual([{ event: 'group:subscribe', payload: { groupId: 'g1' } }]);
  expect(kept.onRejoin).toHaveBeenCalledTimes(1);
});

test.each([
  [{ ok: false, error: 'not_member' }, 'not_member'],
  [undefined, 'subscribe_failed'],
])('the acknowledgement %j is reported as a refusal to the remaining subscribers', async (acknowledgement, error) => {
  const fake = Object.assign(fakeSocket(), { acknowledgement });
  const [stays, leaves] = [join(fake, 'g1'), join(fake, 'g1')];
  // Leaving before the microtask runs sets `hasLeft`, so this subscriber's acknowledgement is
  // ignored.
  leaves.leave();
  await Promise.resolve();
  expect([stays.onRefused.mock.calls, leaves.onRefused.mock.calls]).toEqual([[[error]], []]);
});
