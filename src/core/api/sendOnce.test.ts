/*
 * Checks when a repeated request goes out under its earlier id and when it gets a new one. The
 * main table plays a script of requests and events, such as restarts and changes of player, and
 * compares the ids that the requests received. Two further tests hold a request back before it
 * leaves, once for a change of player and once for a slow write to storage. The last table covers
 * `earlierRecord`, which judges whether a repeat named a record that existed before.
 */
import { followSession } from '@/core/auth/sessionEpoch';
import { freezeNow, now } from '@/core/device/now';
import * as preferences from '@/core/device/preferences';
import { deferred } from '@/core/testing/deferred';
import { DAY_MS } from '@/core/time/durations';

import { createSendOnce, earlierRecord } from './sendOnce';

/**
 * The step `sign-in:` passes an empty id, which stands for a player who isn't known yet.
 */
const signIn = (id: string) => followSession({ isLoggedIn: true, user: { id } });

beforeEach(() => {
  jest.useFakeTimers();
  freezeNow(null);
  localStorage.clear();
  signIn('ada');
});

/**
 * Each step is "signature:outcome" or something that happens in between; the result lists each request's id. "seen" is
 * an acceptance that the player has been shown.
 */
test.each([
  ['a success that was seen frees the id', false, 'a:seen a:seen', '1 2'],
  ['an acceptance that nobody has seen keeps it', false, 'a:accepted a:refused a:seen a:seen', '1 1 1 2'],
  [
    'also when the app is killed before its screen',
    false,
    'a:unknown a:accepted restart a:seen restart a:seen',
    '1 1 1 2',
  ],
  [
    "seeing it later frees nothing of the next player's",
    false,
    'a:accepted sign-in:ben a:unknown see-first a:seen',
    '1 2 2',
  ],
  ['a refusal frees the id', false, 'a:refused a:seen', '1 2'],
  ['a lost answer keeps it', false, 'a:unknown a:seen a:seen', '1 1 2'],
  ['a refused retry says nothing of the lost try', false, 'a:unknown a:refused renew a:accepted', '1 1 1'],
  ['another request in between does not free it', false, 'a:unknown b:accepted a:accepted', '1 2 1'],
  ['each player has their own', false, 'a:unknown sign-in:ben a:accepted sign-in:ada a:accepted', '1 2 1'],
  ['also after a restart', false, 'a:unknown restart sign-in:ben a:accepted sign-in:ada a:accepted', '1 2 1'],
  ['before the player is known, nothing is sent', false, 'sign-in: a:unknown sign-in:ben a:unknown a:accepted', '1 1'],
  ['a kill before any answer keeps it', false, 'a:pending restart a:seen restart a:seen', '1 1 2'],
  ['a day later the same request is a new one', false, 'a:unknown next-day a:accepted', '1 2'],
  ['also after a restart on that day', false, 'a:unknown next-day restart a:accepted', '1 2'],
  ['but not when only the phone says so', false, 'a:unknown phone-a-day-ahead a:accepted', '1 1'],
  ['kept after a refusal, until renewed', true, 'a:refused a:refused renew a:refused', '1 1 2'],
  ['kept after a refusal, until the request changes', true, 'a:refused b:refused a:refused', '1 2 3'],
])('%s', async (_, keepAfterRefusal, steps, expected) => {
  // The counter outlives a restart, so a new id is always the next number and a repeated number
  // means that the id was kept. In `a:unknown b:accepted a:accepted`, the ids `1 2 1` show that
  // `a` got its first one back.
  let count = 0;
  // A restart creates a new instance under the same name, so an id can survive it only outside the
  // instance.
  const start = () => createSendOnce('test', () => String((count += 1)), { keepAfterRefusal });
  let once = start();
  const ids: string[] = [];
  const accepted: { markSeen: () => void }[] = [];
  for (const [name = '', detail = ''] of steps.split(' ').map((step) => step.split(':'))) {
    const request = async (id: string) => {
      ids.push(id);
      // Never settles, like a request whose app is killed before the answer.
      if (detail === 'pending') await new Promise(() => {});
      // `refused` and `unknown` reach `send` as the `outcome` of a thrown object.
      if (detail !== 'accepted' && detail !== 'seen') throw { outcome: detail };
    };
    // `next-day` moves the app's own `now`, while `phone-a-day-ahead` moves only the system clock,
    // which must not make an id expire.
    if (name === 'renew') void once.startOver();
    else if (name === 'restart') once = start();
    else if (name === 'sign-in') signIn(detail);
    else if (name === 'see-first') accepted[0]?.markSeen();
    else if (name === 'next-day') freezeNow(now() + DAY_MS + 1);
    else if (name === 'phone-a-day-ahead') jest.setSystemTime(Date.now() + DAY_MS + 1);
    else {
      // Not awaited, because a pending request would block the script for good. The answer is kept
      // even when it isn't marked as seen, so that `see-first` can do that after another player
      // has signed in.
      const sending = once.send(name, request).then((answer) => {
        accepted.push(answer);
        if (detail === 'seen') answer.markSeen();
      });
      // Refused and lost requests reject on purpose; without a handler they would surface as
      // unhandled rejections.
      sending.catch(() => {});
    }
    // Lets the promises of this step settle before the next one, which keeps the ids in the order
    // of the script.
    await jest.advanceTimersByTimeAsync(0);
  }
  expect(ids.join(' ')).toBe(expected);
});

test("a request that still waits for the device's storage is not sent for the next player", async () => {
  const request = jest.fn();
  // Not awaited, so that the player changes before the request has left.
  const sending = createSendOnce('test', () => '1').send('a', request);
  signIn('ben');
  await expect(sending).rejects.toMatchObject({ session_ended: true });
  expect(request).not.toHaveBeenCalled();
});

test('the id is on the device before the request leaves', async () => {
  const stored = deferred<boolean>();
  // Holds the first write open until `stored` resolves. A request sent without waiting for it
  // would show up in the second that passes below.
  const write = jest.spyOn(preferences, 'setPreference').mockReturnValueOnce(stored.promise);
  const request = jest.fn().mockResolvedValue({});
  const sending = createSendOnce('test', () => '1').send('a', request);
  await jest.advanceTimersByTimeAsync(1000);
  expect(write).toHaveBeenCalledTimes(1);
  expect(request).not.toHaveBeenCalled();
  stored.resolve(true);
  await sending;
  expect(request).toHaveBeenCalledWith('1');
});

// The columns are the references known before the try, the one that the answer names, and the
// result. A named record counts as earlier only if it was in the list: `first` in `old, first` is
// returned, `new` gives null. When the comparison can't be made, the result is `unclear` rather
// than null.
test.each([
  ['a first try', [], null, null],
  ['a repeat that names a new record', ['old'], 'new', null],
  ['a repeat that names one from before', ['old', 'first'], 'first', 'first'],
  ['a repeat that names none', ['old'], null, 'unclear'],
  ['a repeat whose records did not load', null, 'first', 'unclear'],
  ['a repeat among records without references', [''], 'first', 'unclear'],
])('%s', (_, before, named, expected) => {
  expect(earlierRecord(before, (row) => row, named)).toBe(expected);
});
