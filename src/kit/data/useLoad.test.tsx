/*
 * Drives `useLoad` through a small hook with a switchable tab, against a route whose requests stay
 * open until the test answers them by index. Counting `answers` shows when a request was sent, and
 * settling them late or in a chosen order shows which answers are kept. The tests cover failures,
 * changed inputs and players, edits, polling, focus, reconnection, the cache and retries.
 */
import { useState } from 'react';
import * as v from 'valibot';

import { callApi } from '@/core/api/callApi';
import { followChannel, noteNews } from '@/core/api/news';
import { setLogout } from '@/core/auth/authSlice';
import { cacheGetSync, cacheSet } from '@/core/device/appCache';
import { deferred } from '@/core/testing/deferred';
import { noAnswer, refusal } from '@/core/testing/fakeService';
import { comeBack } from '@/kit/testing/fakeAppState';
import { renderScreenHook } from '@/kit/testing/renderScreen';

import { type LoadOptions, useLoad } from './useLoad';

// The factory uses `requireActual` because Jest lifts the mock above the imports, where imported
// names can't be used yet. `comeBack` then acts on the same fake that the code under test sees.
jest.mock('@/platform/appState', () => jest.requireActual('@/kit/testing/fakeAppState'));

const ROUTE = 'GET /v1/names';
const schema = v.array(v.string());
const fetchNames = (token: string, tab: string) =>
  callApi('GET', '/v1/names', { token, query: { tab }, schema, fallback: 'No names.' });

/** Each request waits in `answers` until the test settles it. */
async function show(options: LoadOptions<string[]> = {}) {
  const answers: ReturnType<typeof deferred>[] = [];
  function hold() {
    const answer = deferred();
    answers.push(answer);
    return answer.promise;
  }
  // The tab is state inside the hook, so a test can change the inputs of a mounted `useLoad`. It
  // stands in the dependencies as well as in the query.
  function useNames() {
    const [tab, setTab] = useState('open');
    return { ...useLoad((token) => fetchNames(token, tab), [tab], options), tab, setTab };
  }
  const app = await renderScreenHook(useNames, { routes: { [ROUTE]: hold } });
  return {
    ...app,
    answers,
    // Indexes follow the order in which requests arrive, from 0. An index without a request
    // settles nothing, so a missing one shows up only in the expectations that follow.
    answer: (index: number, names: string[]) => app.after(() => answers[index]?.resolve(names)),
    fail: (index: number, reply: unknown = noAnswer()) => app.after(() => answers[index]?.reject(reply)),
  };
}

test('a failed first load, Retry, and a failed refresh that keeps the data', async () => {
  const { result, after, answer, fail } = await show();
  expect(result.current.status).toBe('loading');
  await fail(0, refusal('Not today.'));
  expect(result.current).toMatchObject({ status: 'failed', error: 'Not today.' });

  await after(result.current.retry);
  expect(result.current).toMatchObject({ status: 'loading', error: null });
  await answer(1, ['Ada']);
  await after(result.current.refresh);
  expect(result.current).toMatchObject({ status: 'ready', refreshing: true });
  // The failure sets `error`, but data that is already there keeps the status at 'ready'.
  await fail(2);
  expect(result.current).toMatchObject({ status: 'ready', data: ['Ada'], refreshing: false });
  expect(result.current.error).toMatch(/^No connection/);
});

test('data of other inputs or of another player is never returned', async () => {
  const { result, results, after, answer, answers, signIn, store } = await show();
  await answer(0, ['open']);
  // Leaves request 1 running for 'open' while the tab changes, so its answer comes when 'closed'
  // is on screen.
  await after(result.current.reload);
  await after(() => result.current.setTab('closed'));
  await answer(1, ['open, late']);
  // Searches the collected results and not just the current one, so old data that showed only
  // briefly would count too.
  expect(results.filter(({ tab, data }) => tab === 'closed' && data)).toEqual([]);

  await signIn({ id: 'ben' });
  await answer(2, ['of Ada']);
  expect(result.current.status).toBe('loading');
  // The newest request is Ben's; request 2 was still Ada's and its answer had to be dropped.
  await answer(answers.length - 1, ['of Ben']);

  const asked = answers.length;
  await after(() => store.dispatch(setLogout()));
  expect([result.current.data, answers.length]).toEqual([undefined, asked]);
});

test('reloads during a request make one more, and an answer older than an edit does not undo it', async () => {
  const { result, after, answer, answers } = await show();
  // Request 0 is still running, so the two reloads are merged into a single request 1 that follows
  // it.
  await after(() => [result.current.reload(), result.current.reload()]);
  await answer(0, ['Ada', 'Ben']);
  expect([result.current.data, answers.length]).toEqual([['Ada', 'Ben'], 2]);

  // The edit outdates request 1, which is already under way. Its answer would bring 'Ada' back, so
  // it is dropped and request 2 fetches a newer list.
  await after(() => result.current.setData((names) => names.slice(1)));
  await answer(1, ['Ada', 'Ben']);
  expect(result.current.data).toEqual(['Ben']);
  await answer(2, ['Ben', 'Chi']);
  expect([result.current.data, answers.length]).toEqual([['Ben', 'Chi'], 3]);
});

test('polling waits for a slow answer, stops without focus, and loads at once on the return', async () => {
  const { result, pass, answer, answers, blur, focus } = await show({ pollMs: 1000 });
  // Three polls of 1000 ms fall due in this time, yet none sends a second request while the first
  // is open.
  await pass(3500);
  await answer(0, ['slow']);
  expect([result.current.data, answers.length]).toEqual([['slow'], 1]);
  await pass(1000);
  await answer(1, ['polled']);

  await blur();
  await pass(5000);
  expect(answers).toHaveLength(2);
  await focus();
  expect(answers).toHaveLength(3);
});

test('with onFocus, a return of the screen or of the app in front reloads, unless nothing can have changed', async () => {
  const { answer, answers, after, blur, focus } = await show({ onFocus: true });
  const openApp = () => after(comeBack);
  await answer(0, ['Ada']);
  await openApp();
  await answer(1, ['Ada']);
  // Without focus the app's return asks for nothing, so the count stays at 2 until the screen
  // itself comes back.
  await blur();
  await openApp();
  expect(answers).toHaveLength(2);
  await focus();
  expect(answers).toHaveLength(3);

  // The first return with the channel on still leads to request 3, once request 2 is answered.
  // After that a return asks for nothing until `noteNews` reports a change, which takes the count
  // from 4 to 5.
  followChannel(true);
  await openApp();
  await answer(2, ['Ada']);
  await answer(3, ['Ada', 'Ben']);
  await openApp();
  expect(answers).toHaveLength(4);
  noteNews();
  await openApp();
  expect(answers).toHaveLength(5);
  // Set by a plain call and not by the hook, so the test turns it off itself before the next one
  // runs.
  followChannel(false);
});

test('what failed on a cut line comes by itself once the connection is back', async () => {
  const { result, answer, answers, fail, receive } = await show();
  await receive('disconnect');
  await fail(0);
  expect(result.current.status).toBe('failed');
  // No `retry` is called here: the reconnection alone sends request 1.
  await receive('connect');
  await answer(1, ['Ada']);
  expect(result.current).toMatchObject({ data: ['Ada'], error: null });
  // What is there is kept up to date by its own rules.
  await receive('disconnect');
  await receive('connect');
  expect(answers).toHaveLength(2);
});

test('a cached copy shows at once and covers a failure; a malformed one does not', async () => {
  const { result, after, answer, fail } = await show({ cache: { key: 'names', schema }, silentWithData: true });
  await answer(0, ['Ada']);
  expect(cacheGetSync('names')?.value).toEqual(['Ada']);

  // The new tab starts without data of its own, but the cache key is the same, so Ada's copy fills
  // in. With `silentWithData` the failure then leaves `error` null.
  await after(() => result.current.setTab('closed'));
  await fail(1);
  expect(result.current).toMatchObject({ status: 'ready', data: ['Ada'], error: null });

  // A number breaks the schema of strings, so this copy isn't shown and the status stays 'loading'
  // while request 2 is open.
  await after(() => cacheSet('names', [7]));
  await after(() => result.current.setTab('all'));
  expect(result.current.status).toBe('loading');
});

test('with retry, a transient failure is tried again before it shows', async () => {
  const { result, pass, answer, fail } = await show({ retry: true });
  await fail(0);
  // Within this time the second request goes out without a press.
  await pass(1500);
  await answer(1, ['Ada']);
  expect(result.current.data).toEqual(['Ada']);
});
