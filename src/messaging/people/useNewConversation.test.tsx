/*
 * Checks that repeating a request whose answer was lost makes no second conversation and gives a
 * message no second id. The fake service rejects the request, the test repeats it, and then the
 * requests sent are compared.
 */
import { type FakeRoutes, noAnswer } from '@/core/testing/fakeService';
import { renderScreenHook } from '@/kit/testing/renderScreen';
import { useForward } from '@/messaging/forward/useForward';

import { useNewConversation } from './useNewConversation';

const CREATE = 'POST /v1/conversations';
const LIST = 'GET /v1/conversations';
const lost = () => Promise.reject(noAnswer());

/**
 * `result.current` is read afresh in each turn, so the second toggle works on the state that the
 * first one left.
 */
async function pickTwo(routes: FakeRoutes) {
  const people = ['kofi', 'sade'].map((id) => ({ id }));
  const app = await renderScreenHook(useNewConversation, {
    routes: { 'GET /v1/users/discover': { users: people }, ...routes },
  });
  for (const person of people) await app.after(() => app.result.current.people.toggle(person));
  return app;
}

const group = (id: string, ...others: string[]) => ({
  id,
  type: 'group',
  participants: ['ada', ...others].map((user_id) => ({ user_id })),
});

test('a group whose answer was lost is found, by a second press too, and not made twice', async () => {
  // The list fails as well, so the first press can't find out whether the group exists and ends in
  // an error.
  const app = await pickTwo({ [CREATE]: lost, [LIST]: lost });
  await app.after(app.result.current.create.run);
  expect(app.result.current.create.error).toMatch(/nothing is sent twice/);

  // "other" shares only kofi with the picks, so one common member must not count as a match. The
  // second press opens "made", and the count of create requests stays at one.
  app.service.routes[LIST] = { conversations: [group('other', 'kofi', 'ben'), group('made', 'kofi', 'sade')] };
  await app.after(app.result.current.create.run);
  expect(app.location()).toBe('/user/messages/made');
  expect(app.service.sent(CREATE)).toHaveLength(1);
});

test('a forward that is repeated from a new sheet after a lost answer carries the same id', async () => {
  const post = 'POST /v1/conversations/c/messages';
  const ids: unknown[] = [];
  // Each turn mounts a new hook and unmounts it, so the repeated id can't come from component
  // state.
  for (let sheet = 0; sheet < 2; sheet += 1) {
    const app = await renderScreenHook(() => useForward({ id: 'm1', message: 'Look' }, () => undefined), {
      routes: { [post]: lost },
    });
    await app.after(() => app.result.current.toggle('c'));
    await app.after(app.result.current.send.run);
    ids.push(...app.service.sent(post).map(({ body }) => (body as { client_message_id: string }).client_message_id));
    app.unmount();
  }
  expect(ids).toEqual([ids[0], ids[0]]);
});
