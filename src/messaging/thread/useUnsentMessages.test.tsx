/*
 * Runs the outbox hook beside a conversation against a fake service, and checks which posts go out
 * while time passes and the connection drops and returns. Each test opens a chat with one reply
 * for its post route, then swaps or settles that reply midway. What counts in the end is the posts
 * the service got, or the failure that the sender was told.
 */
import { useState } from 'react';

import { deferred } from '@/core/testing/deferred';
import { type FakeRequest, type FakeRoutes, rawReply, refusal } from '@/core/testing/fakeService';
import { renderScreenHook } from '@/kit/testing/renderScreen';
import type { ChatPostBody } from '@/messaging/chatTypes';

import { storedRow } from './testRows';
import { useConversation } from './useConversation';
import { useUnsentMessages } from './useUnsentMessages';

jest.mock('@/platform/network', () => ({ isOnline: () => true, subscribeNetwork: () => () => undefined }));

const POST = 'POST /v1/conversations/c/messages';

/** A chat that can be left, in the signed-in area. */
const open = (reply: FakeRoutes[string]) =>
  renderScreenHook(
    () => {
      // Mounted beside the conversation and without its id, so `show` can move the thread
      // elsewhere while the outbox keeps running.
      useUnsentMessages();
      const [id, show] = useState('c');
      return { show, thread: useConversation(id) };
    },
    { routes: { [POST]: reply } },
  );
const textOf = ({ body }: FakeRequest) => (body as ChatPostBody).message;
const isBusy = () => Promise.reject(rawReply(503, ''));

it('sends from a chat that was left once the service takes messages again, and a refused one never', async () => {
  const { service, result, after, pass, receive } = await open(isBusy);
  const posted = () => service.sent(POST).map(textOf);
  for (const text of ['A', 'B']) await after(() => result.current.thread.sendMessage(text).catch(() => undefined));
  await after(() => result.current.show('other'));
  await pass(3_600_000);
  // Tries at the first wait of one second would make 3600 in this hour, so the bound holds only if
  // the waits grow.
  expect(posted().length).toBeLessThan(20);
  // B waits behind A, which never got through, so B was not even tried.
  expect(posted()).not.toContain('B');

  service.routes[POST] = (request: FakeRequest) =>
    textOf(request) === 'A' ? Promise.reject(refusal('No')) : storedRow(9, { message: 'B' });
  // Cuts off the earlier tries. After them A goes out once, is refused and dropped, and B follows.
  const tried = posted().length;
  await receive('disconnect');
  await receive('connect');
  await pass(3_600_000);
  expect(posted().slice(tried)).toEqual(['A', 'B']);
});

it('says why a message was refused that went out behind one that had waited', async () => {
  const { service, result, after, pass } = await open(isBusy);
  await after(() => result.current.thread.sendMessage('waits').catch(() => undefined));
  const answer = deferred<unknown>();
  // 'waits' now hangs on `answer`, so 'refused' has to queue behind a running post.
  service.routes[POST] = (request: FakeRequest) =>
    textOf(request) === 'waits' ? answer.promise : Promise.reject(refusal('Muted'));
  // The first wait is 1000 ms, so the second try of 'waits' starts here.
  await pass(1000);
  const onFailure = jest.fn();
  await after(() => result.current.thread.sendMessage('refused').catch(onFailure));
  await after(() => answer.resolve(storedRow(9)));
  expect(onFailure).toHaveBeenCalledWith(expect.objectContaining({ message: 'Muted' }));
});

it('queues no further tries behind a post that hangs while the connection comes and goes', async () => {
  const answer = deferred<unknown>();
  const { service, result, after, pass, receive } = await open(() => answer.promise);
  await after(() => result.current.thread.sendMessage('A').catch(() => undefined));
  // A changed connection status starts the waits over, and 1000 ms is the first of them, so a
  // further try could fall due after either event.
  for (const event of ['disconnect', 'connect']) {
    await receive(event);
    await pass(1000);
  }
  await after(() => answer.reject(rawReply(503, '')));
  expect(service.sent(POST)).toHaveLength(1);
});
