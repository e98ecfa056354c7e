import { deferred } from '@/core/testing/deferred';
import { renderScreenHook } from '@/kit/testing/renderScreen';

import { useAction } from './useAction';

test('a second press in the same frame is ignored, and the next run clears the error', async () => {
  const first = deferred();
  const send = jest.fn((_id: string) => deferred().promise).mockReturnValueOnce(first.promise);
  const { result, after } = await renderScreenHook(() => useAction(send, { fallback: 'Not sent.' }));
  await after(() => [result.current.run('a'), result.current.run('b')]);
  expect(send.mock.calls).toEqual([['a']]);
  expect(result.current).toMatchObject({ busy: true, pending: ['a'] });

  await after(() => first.reject({ reason: 'offline' }));
  expect(result.current).toMatchObject({ busy: false, error: 'Not sent.', failure: { outcome: 'unknown' } });
  await after(() => result.current.run('b'));
  expect(result.current).toMatchObject({ busy: true, error: null });
});

test("a failure of one player's action is not shown to the next", async () => {
  const answer = deferred();
  const onFailure = jest.fn();
  const { result, after, signIn } = await renderScreenHook(() => useAction(() => answer.promise, { onFailure }));
  await after(result.current.run);
  await signIn({ id: 'ben' });
  await after(() => answer.reject({ message: 'Ada has only ₦5.' }));
  expect(result.current).toMatchObject({ busy: false, error: null });
  expect(onFailure).not.toHaveBeenCalled();
});
