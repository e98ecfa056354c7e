/*
 * Runs `useAction` in a rendered hook and checks what it shows after double presses, lost answers,
 * refusals and a change of player. The promises are settled by hand or left open, so each test
 * decides what is still running when it looks at `result.current`.
 */
import { deferred } from '@/core/testing/deferred';
import { renderScreenHook } from '@/kit/testing/renderScreen';

import { useAction } from './useAction';

test('a second press in the same frame is ignored, and the next run clears the error', async () => {
  const first = deferred();
  // Only the first call gets the promise that the test rejects. The later run gets one that never
  // settles, so it can be seen busy.
  const send = jest.fn((_id: string) => deferred().promise).mockReturnValueOnce(first.promise);
  const { result, after } = await renderScreenHook(() => useAction(send, { fallback: 'Not sent.' }));
  // Both calls come before a render, when `pending` is still null for both; the ref in `useAction`
  // is what stops 'b'.
  await after(() => [result.current.run('a'), result.current.run('b')]);
  expect(send.mock.calls).toEqual([['a']]);
  expect(result.current).toMatchObject({ busy: true, pending: ['a'] });

  await after(() => first.reject({ reason: 'offline' }));
  expect(result.current).toMatchObject({ busy: false, error: 'Not sent.', failure: { outcome: 'unknown' } });
  await after(() => result.current.run('b'));
  expect(result.current).toMatchObject({ busy: true, error: null });
});

const IN_DOUBT = "We couldn't confirm that. Check how it stands now before trying again.";
const LOST = { outcome: 'unknown', message: "Couldn't leave." };
const REFUSED = { outcome: 'refused', message: 'You are the last admin.' };
const seesItDone = async () => true;

// The columns are the name, what the action rejects with, what `recheck` does, how often it is
// called, and the error shown.
test.each<[string, unknown, () => Promise<unknown>, number, string | null]>([
  ['a lost answer is a doubt', LOST, async () => {}, 1, IN_DOUBT],
  ['also when looking fails', LOST, () => Promise.reject(LOST), 1, IN_DOUBT],
  ['or takes too long', LOST, () => deferred().promise, 1, IN_DOUBT],
  ['but not when the thing is seen to be done', LOST, seesItDone, 1, null],
  ['a refusal is no doubt', REFUSED, seesItDone, 0, REFUSED.message],
  ["nor is the app's own sentence", new Error('Pick a group first.'), seesItDone, 0, 'Pick a group first.'],
])('%s', async (_, failure, look, looks, error) => {
  const recheck = jest.fn((_group: string) => look());
  const leave = (_group: string) => Promise.reject(failure);
  const { result, after, pass } = await renderScreenHook(() => useAction(leave, { recheck }));
  await after(() => result.current.run('g'));
  // Lets the row whose look never settles run out of time; the action must not stay busy.
  await pass(10_000);
  expect(recheck.mock.calls).toEqual([['g']].slice(0, looks));
  expect(result.current).toMatchObject({ busy: false, error });
});

test("a failure of one player's action is not shown to the next", async () => {
  const answer = deferred();
  const onFailure = jest.fn();
  const { result, after, signIn } = await renderScreenHook(() => useAction(() => answer.promise, { onFailure }));
  await after(result.current.run);
  // Signing in while the request runs changes the session, so the rejection below belongs to Ada's
  // and reaches neither `error` nor `onFailure`.
  await signIn({ id: 'ben' });
  await after(() => answer.reject({ message: 'Ada has only ₦5.' }));
  expect(result.current).toMatchObject({ busy: false, error: null });
  expect(onFailure).not.toHaveBeenCalled();
});
