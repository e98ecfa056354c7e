import { followSession } from '@/core/auth/sessionEpoch';
import { DAY_MS } from '@/core/time/durations';

import { createSendOnce } from './sendOnce';

const signIn = (id: string) => followSession({ isLoggedIn: true, user: { id } });

beforeEach(() => {
  jest.useFakeTimers();
  localStorage.clear();
  signIn('ada');
});

/** Each step is "signature:outcome" or something that happens in between; the result lists each request's id. */
test.each([
  ['acceptance frees the id', false, 'a:accepted a:accepted', '1 2'],
  ['a refusal frees the id', false, 'a:refused a:accepted', '1 2'],
  ['a lost answer keeps it', false, 'a:unknown a:accepted a:accepted', '1 1 2'],
  ['a refused retry says nothing of the lost try', false, 'a:unknown a:refused renew a:accepted', '1 1 1'],
  ['another request in between does not free it', false, 'a:unknown b:accepted a:accepted', '1 2 1'],
  ['each player has their own', false, 'a:unknown sign-in:ben a:accepted sign-in:ada a:accepted', '1 2 1'],
  ['also after a restart', false, 'a:unknown restart sign-in:ben a:accepted sign-in:ada a:accepted', '1 2 1'],
  ['a kill before any answer keeps it', false, 'a:pending restart a:accepted restart a:accepted', '1 1 2'],
  ['a day later the same request is a new one', false, 'a:unknown next-day a:accepted', '1 2'],
  ['kept after a refusal, until renewed', true, 'a:refused a:refused renew a:refused', '1 1 2'],
  ['kept after a refusal, until the request changes', true, 'a:refused b:refused a:refused', '1 2 3'],
])('%s', async (_, keepAfterRefusal, steps, expected) => {
  let count = 0;
  const start = () => createSendOnce('test', () => String((count += 1)), { keepAfterRefusal });
  let once = start();
  const ids: string[] = [];
  for (const [name = '', detail = ''] of steps.split(' ').map((step) => step.split(':'))) {
    const request = async (id: string) => {
      ids.push(id);
      if (detail === 'pending') await new Promise(() => {});
      if (detail !== 'accepted') throw { outcome: detail };
    };
    if (name === 'renew') once.renew();
    else if (name === 'restart') once = start();
    else if (name === 'sign-in') signIn(detail);
    else if (name !== 'next-day') once.send(name, request).catch(() => {});
    await jest.advanceTimersByTimeAsync(name === 'next-day' ? DAY_MS + 1 : 0);
  }
  expect(ids.join(' ')).toBe(expected);
});

test("a request that still waits for the device's storage is not sent for the next player", async () => {
  const request = jest.fn();
  const sending = createSendOnce('test', () => '1').send('a', request);
  signIn('ben');
  await expect(sending).rejects.toMatchObject({ session_ended: true });
  expect(request).not.toHaveBeenCalled();
});
