/*
 * Runs the messaging area through its HTTP API and its socket, against one service that these
 * tests share. A test signs in seeded players with `player`, acts through their `call` and `say`,
 * and uses the control routes for what players can't do themselves, such as muting, moderating or
 * moving the clock. The reset before each test lets it change the seeded chats and still count on
 * their starting content.
 */
import { namedPlayer } from '../../core/players';
import { startService, type TestClient } from '../../testing/client';
import { inboxOf } from '../notifications/notify';

const SQUAD = '/v1/conversations/saturday-squad';
const DIRECT = '/v1/conversations/direct-ada-tunde';

let service: TestClient;
beforeAll(async () => void (service = await startService()));
beforeEach(() => service.control('POST', '/reset', {}));
afterAll(() => service.close());

/**
 * Signs in over HTTP, but reads the id straight from the running service. `say` takes a chat's
 * path, and `more` adds body fields such as `client_message_id`.
 */
async function player(name: string) {
  const email = `${name}@brevanto.test`;
  const { authorization } = await service.session(email);
  const call = (method: string, path: string, body?: object) => service.api(method, path, body, { authorization });
  const say = (chat: string, message: string, more?: object) => call('POST', `${chat}/messages`, { message, ...more });
  return { id: namedPlayer(service.inside, email).user.id, email, authorization, call, say };
}

it('keeps outsiders out of a chat and its room, and members out of what is for admins and authors', async () => {
  const [ada, kofi, yaw] = await Promise.all([player('ada'), player('kofi'), player('yaw')]);
  const row = `/v1/conversation-messages/${(await ada.say(SQUAD, 'Mine')).text('data.id')}`;
  const group = (await service.control('POST', '/groups', { slug: '2048' })).text('id');
  // An outsider gets 404, as if the chat did not exist; a member who lacks the right gets 403. Yaw
  // is outside the squad, while Kofi is in it but not in Ada's direct chat or in the group. Kofi
  // may write in the squad, so the last attempt fails on its content, with 422.
  const attempts = [
    [kofi, 'GET', `${DIRECT}/messages`, undefined, 404],
    [kofi, 'GET', `/v1/groups/${group}/comments`, undefined, 404],
    [yaw, 'POST', `${SQUAD}/messages`, { message: 'Hi' }, 404],
    [yaw, 'POST', `${row}/reactions`, { emoji: '👍' }, 404],
    [kofi, 'PATCH', row, { message: 'Yours' }, 403],
    [kofi, 'DELETE', row, {}, 403],
    [kofi, 'POST', `${SQUAD}/members`, { user_ids: [yaw.id] }, 403],
    [kofi, 'DELETE', `${SQUAD}/members/${ada.id}`, { action: 'remove' }, 403],
    [kofi, 'POST', `${SQUAD}/messages`, { message: 'Hi', post_as: 'Brevanto' }, 403],
    [kofi, 'POST', `${SQUAD}/messages`, { message: '', attachments: [{ kind: 'file', url: 'javascript:1' }] }, 422],
  ] as const;
  // Method and path stand in both arrays so that a failure names the attempt that caused it.
  for (const [who, method, path, body, status] of attempts) {
    expect([method, path, (await who.call(method, path, body)).status]).toEqual([method, path, status]);
  }

  const socket = await service.connect(kofi.authorization);
  const subscribe = () => socket.emitWithAck('conversation:subscribe', { conversationId: 'saturday-squad' });
  expect(await subscribe()).toEqual({ ok: true });
  const heard = jest.fn();
  socket.on('conversation:message-added', heard);
  await ada.call('DELETE', `${SQUAD}/members/${kofi.id}`, { action: 'remove' });
  await ada.say(SQUAD, 'He is gone');
  // This answer comes over the same socket after the post, so an event pushed to Kofi during the
  // post would have arrived before it. That gives the check on `heard` its meaning.
  expect(await subscribe()).toEqual({ ok: false, error: 'not_member' });
  expect(heard).not.toHaveBeenCalled();
  socket.close();
});

it('answers a repeated post with the first row, also after a mute, and refuses a new one with the mute', async () => {
  const ada = await player('ada');
  const first = await ada.say(SQUAD, 'Once', { client_message_id: 'local_1' });
  await service.control('POST', '/chat-mutes', { email: ada.email });
  // The same `client_message_id` makes this a repeat, which has to be recognised before the mute
  // is checked. Otherwise a retry of a message that was already stored would be refused.
  expect((await ada.say(SQUAD, 'Once', { client_message_id: 'local_1' })).at('data')).toEqual(first.at('data'));
  expect((await ada.say(SQUAD, 'Twice')).body).toMatchObject({ code: 'chat_muted', muted_until: expect.any(String) });
  // One second more than an hour, by which time the mute must be over. Ada then signs in again, so
  // the last check doesn't depend on her earlier session.
  await service.control('POST', '/clock', { forward_seconds: 3601 });
  expect((await (await player('ada')).say(SQUAD, 'Back')).status).toBe(200);
});

it('notifies the other members except who blocked the author, and a block ends direct messages', async () => {
  const [ada, kofi, sade] = await Promise.all([player('ada'), player('kofi'), player('sade')]);
  // Opened before the block, so that the 403 at the end comes from writing in an existing chat.
  const direct = await ada.call('POST', '/v1/conversations', { type: 'direct', participant_user_ids: [kofi.id] });
  await kofi.call('POST', '/v1/chat/blocks', { user_id: ada.id });
  await ada.say(SQUAD, 'Anyone?');
  const told = ({ id }: { id: string }) => inboxOf(service.inside, id).some(({ body }) => body === 'Anyone?');
  expect([ada, kofi, sade].map(told)).toEqual([false, false, true]);
  expect((await ada.say(`/v1/conversations/${direct.text('data.conversation.id')}`, 'Hello?')).status).toBe(403);
});

it('hides a removed message everywhere, and takes one appeal from its author', async () => {
  const [ada, kofi] = await Promise.all([player('ada'), player('kofi')]);
  const target_id = (await ada.say(SQUAD, 'Pay me outside')).text('data.id');
  // The reply quotes the target in its `reply_to_snapshot`, so the check on the whole answer
  // covers the quote as well as the row.
  await kofi.say(SQUAD, 'What?', { reply_to_id: target_id });
  await service.control('POST', `/chat-messages/${target_id}/moderate`, {});
  expect(JSON.stringify((await kofi.call('GET', `${SQUAD}/messages`)).body)).not.toContain('Pay me');
  const appeal = async ({ call }: typeof ada) =>
    (await call('POST', '/v1/chat/appeals', { target_type: 'conversation_message', target_id })).status;
  // Awaited in this order: Kofi sees the message but didn't write it, Ada's first appeal is taken,
  // and her second finds `can_appeal` already false.
  expect([await appeal(kofi), await appeal(ada), await appeal(ada)]).toEqual([409, 200, 409]);
});

it('has a rival read and answer, and greet a tournament group', async () => {
  const ada = await player('ada');
  const sent = (await ada.say(DIRECT, 'Ready?')).text('data.id');
  // Longer than the slowest delay of a rival, 4.5 seconds, so both the receipts and the answer are
  // due.
  await service.control('POST', '/clock', { forward_seconds: 10 });
  expect((await ada.call('GET', DIRECT)).at('data.conversation.participants.1.last_read_message_id')).toBe(sent);
  // The seed puts three messages in this chat, at 0 to 2. Ada's is at 3 and the answer at 4.
  expect((await ada.call('GET', `${DIRECT}/messages`)).at('data.messages.4.user_id')).toBe((await player('tunde')).id);
  const group = (await service.control('POST', '/groups', { slug: '2048' })).text('id');
  expect((await ada.call('GET', `/v1/groups/${group}/comments`)).at('data.comments')).toHaveLength(1);
});
