/*
 * Drives `createLatestLoad` with requests that stay open until the test answers them by index, and
 * checks how many are sent and which text the copy ends up with. Each test has its own load and
 * copy from `heldText`, while the session, the news state and the clock are shared by the file. A
 * load sends its request a microtask after it is asked for, so tests let a tick pass before they
 * act on a running one.
 */
import { followSession } from '@/core/auth/sessionEpoch';
import { freezeNow } from '@/core/device/now';
import { deferred } from '@/core/testing/deferred';

import { createLatestLoad } from './latestLoad';
import { followChange, followChannel, noteNews } from './news';

/** One held text. Each request waits in `sent` until the test answers it. */
function heldText() {
  const sent: ReturnType<typeof deferred<string>>[] = [];
  const load = createLatestLoad<string>();
  const copy = { text: 'old' };
  const request = (key?: string) => ({
    key,
    // Reads the copy at the moment of the call, so the load can compare it before and after a
    // request.
    held: () => copy.text,
    send() {
      const answer = deferred<string>();
      sent.push(answer);
      return answer.promise;
    },
    take(text: string) {
      copy.text = text;
    },
  });
  /** Lets what was asked for leave, and answers one of the requests. */
  async function answer(index: number, text: string) {
    // This turn of the event loop lets the request leave, so that there is one to answer. The turn
    // after the answer lets the load take it and perhaps send again, which the returned count
    // shows.
    await new Promise(setImmediate);
    sent[index]?.resolve(text);
    await new Promise(setImmediate);
    return [copy.text, sent.length];
  }
  return { load, copy, request, sent, answer };
}

test('whoever asks in the same tick, or only ensures, shares a request; later reloads make one more after it', async () => {
  const { load, request, answer } = heldText();
  const loaded = load.ensure(request());
  // Nothing has been sent yet, so this reload only replaces the request that is waiting.
  void load.reload(request());
  await Promise.resolve();
  void load.ensure(request());
  expect(await answer(0, 'first')).toEqual(['first', 1]);
  expect([await loaded, load.isRunning()]).toEqual([null, false]);

  void load.reload(request());
  await Promise.resolve();
  void load.reload(request());
  // Two reloads during one open request share a single request after it, so the total is 3, not 4.
  void load.reload(request());
  expect(await answer(1, 'second')).toEqual(['second', 3]);
  expect(await answer(2, 'third')).toEqual(['third', 3]);
});

test('an answer that a change has overtaken is asked for again', async () => {
  const { load, copy, request, answer } = heldText();
  void load.reload(request());
  await Promise.resolve();
  copy.text = 'changed by the player';
  expect(await answer(0, 'stale')).toEqual(['changed by the player', 2]);
  // The copy stays as it is here, so only the load's own count of changes reveals that the second
  // answer is overtaken.
  load.outdate();
  expect(await answer(1, 'stale too')).toEqual(['changed by the player', 3]);
  expect(await answer(2, 'newest')).toEqual(['newest', 3]);
});

test('a copy that never rests is replaced after a few tries', async () => {
  const { load, copy, request, answer, sent } = heldText();
  void load.reload(request());
  await Promise.resolve();
  // Five answers are overtaken and asked for again; the sixth is taken although the copy has
  // changed once more. The later rounds find nothing to answer, because the load has ended.
  for (let index = 0; index < 20; index += 1) {
    if (copy.text !== 'taken') copy.text = `event ${index}`;
    await answer(index, 'taken');
  }
  expect([copy.text, sent.length]).toEqual(['taken', 6]);
});

test('what is asked for with another key, or in another session, starts at once and drops the old answer', async () => {
  const { load, request, answer } = heldText();
  void load.reload(request('all'));
  await Promise.resolve();
  void load.reload(request('unread'));
  expect(await answer(0, 'all')).toEqual(['old', 2]);
  followSession({ isLoggedIn: true, user: { id: 'ada' } });
  expect(await answer(1, 'unread')).toEqual(['old', 2]);
  // The key is the same, but the latest run belongs to the earlier session, so even `ensure` sends
  // a new request.
  void load.ensure(request('unread'));
  expect(await answer(2, 'of Ada')).toEqual(['of Ada', 3]);
});

test('a failure ends the load, unless a newer request follows', async () => {
  const { load, request, sent, answer } = heldText();
  const first = load.reload(request());
  await Promise.resolve();
  sent[0]?.reject({ message: 'No.' });
  expect(await first).toMatchObject({ message: 'No.' });
  const second = load.reload(request());
  await Promise.resolve();
  void load.reload(request());
  // A reload is already waiting, so this failure is replaced by the result of the request that
  // follows, here null.
  sent[1]?.reject({ message: 'No.' });
  await new Promise(setImmediate);
  await answer(2, 'yes');
  expect(await second).toBeNull();
});

test('a return shares what was asked for a moment ago, unless something may have changed since', async () => {
  const { load, request, sent, answer } = heldText();
  const asks = async (key?: string) => {
    const before = sent.length;
    void load.freshen(request(key));
    await answer(before, 'newest');
    return sent.length > before;
  };
  freezeNow(0);
  expect([await asks(), await asks()]).toEqual([true, true]);
  followChannel(true);
  // Only the latest run is remembered, so asking with `other` displaces the first one, and coming
  // back to it sends again.
  expect([await asks(), await asks(), await asks('other'), await asks()]).toEqual([true, false, true, true]);

  const changes: (() => unknown)[] = [
    noteNews,
    () => freezeNow(11_000),
    () => load.outdate(),
    () => followChange(Promise.resolve()),
    () => followChannel(true),
  ];
  for (const change of changes) {
    await change();
    expect([change, await asks(), await asks()]).toEqual([change, true, false]);
  }

  const change = deferred<void>();
  const followed = followChange(change.promise);
  // While a change is under way nothing counts as recent, so both returns ask. Once it has ended,
  // even in failure, one new request is enough for the next return to share.
  expect([await asks(), await asks()]).toEqual([true, true]);
  change.reject({ outcome: 'unknown' });
  await expect(followed).rejects.toBeDefined();
  expect([await asks(), await asks()]).toEqual([true, false]);
  followChannel(false);
  freezeNow(null);
});
