import { MINUTE_MS } from '@/core/time/durations';
import type { ThreadController } from '@/messaging/thread/useThread';

import type { Phone } from '../phone';
import type { Order } from '../simulate';
import type { App } from './app';
import type { ChatsService, Terms } from './service';
import type { SocketLine } from './socket';

export const ME = 'ada';
export const CHATS: readonly [Terms, ...Terms[]] = [
  { id: 'direct', type: 'direct', names: ['ada', 'kofi'] },
  { id: 'squad', type: 'group', names: ['ada', 'kofi', 'sade'] },
  { id: 'town', type: 'group', names: ['ada', 'kofi', 'sade', 'zainab', 'emeka'] },
  { id: 'cup', type: 'tournament', names: ['ada', 'kofi', 'sade'] },
];
const EMOJI = ['🔥', '👍'] as const;

/** What can happen at any moment: the player's hands, their other device, the other players and the line. */
export function playChats(
  { dice, time, note }: Order,
  service: ChatsService,
  phone: Phone,
  socket: SocketLine,
  app: App,
) {
  const hasOtherDevice = dice.chance('another device', 0.4);
  /** What the player has sent from this phone, by chat. */
  const sent = new Map<string, string[]>();
  let written = 0;

  const ignore = () => undefined;

  async function post(author: string, chat: string, count = 1) {
    note(author, `writes ${count} in ${chat}`);
    for (let turn = 0; turn < count; turn += 1) {
      written += 1;
      await service.write(author, chat, `${author} ${written}`);
      await time.pass(5);
    }
  }

  /** Edits or deletes one of the author's newest messages. */
  async function change(author: string, chat: string) {
    const { rows } = await service.page(author, chat);
    const row = rows.filter(({ user_id }) => user_id === service.idOf(author)).at(-dice.between('changed', 1, 6));
    if (!row) return;
    const isDelete = dice.chance('delete', 0.6);
    note(author, `${isDelete ? 'deletes' : 'edits'} "${row.message}" in ${chat}`);
    if (isDelete) await service.change(author, chat, 'DELETE', row.id);
    else await service.change(author, chat, 'PATCH', row.id, { message: `${row.message}!` });
  }

  async function react(name: string, chat: string) {
    const row = (await service.page(name, chat)).rows.at(-dice.between('reacted', 1, 6));
    if (!row) return;
    note(name, `reacts to "${row.message}" in ${chat}`);
    await service.change(name, chat, 'POST', `${row.id}/reactions`, { emoji: dice.pick('emoji', EMOJI) });
  }

  async function readAll(name: string, chat: string) {
    note(name, `reads ${chat}${name === ME ? ' on another device' : ''}`);
    await service.ask(name, 'POST', `/v1/conversations/${chat}/read`, {});
  }

  /** With the phone in hand: on the screen in front, or on the way to another. */
  function touchApp(): void {
    if (!phone.isForeground()) return;
    const screens = app.screens();
    const screen = screens.at(-1) ?? '';
    const thread = app.thread(screen);
    if (thread && dice.chance('stays in the chat', 0.6)) return touchChat(screen, thread);
    if (screen === 'inbox' && dice.chance('stays in the inbox', 0.5)) return touchInbox();
    const next = dice.pick('screen', ['back', 'list', 'list', 'inbox', ...CHATS.map(({ id }) => id)]);
    note(ME, `goes ${next === 'back' ? 'back' : `to ${next}`}`);
    app.show(next === 'back' ? screens.slice(0, -1) : [...screens.filter((id) => id !== next), next]);
  }

  function touchChat(chat: string, thread: ThreadController): void {
    const row = thread.messages.filter(({ _local_id }) => !_local_id).at(-dice.between('touched', 1, 6));
    const action = dice.pick('action', [
      'send',
      'send',
      'send',
      'react',
      'edit',
      'delete',
      'older',
      'older',
      'scroll',
      'retry',
    ]);
    note(ME, `in ${chat}: ${action}${['react', 'edit', 'delete'].includes(action) ? ` "${row?.message}"` : ''}`);
    if (action === 'older') void thread.loadOlder(() => true);
    else if (action === 'scroll') thread.setReadBack(!thread.isReadBack);
    else if (action === 'retry') {
      const failed = thread.messages.find(({ _status }) => _status === 'failed');
      if (failed) void thread.retryFailed(failed.id);
    } else if (action === 'send') {
      written += 1;
      sent.set(chat, [...(sent.get(chat) ?? []), `mine ${written}`]);
      thread.sendMessage(`mine ${written}`).catch(ignore);
    } else if (row && action === 'react') {
      thread.toggleReaction(row.id, dice.pick('emoji', EMOJI)).catch(ignore);
    } else if (row?.user_id === thread.myId) {
      (action === 'edit' ? thread.editMessage(row.id, `${row.message}!`) : thread.deleteMessage(row.id)).catch(ignore);
    }
  }

  function touchInbox(): void {
    const inbox = app.inbox();
    const action = dice.pick('inbox action', ['read', 'read', 'read all', 'refresh', 'older']);
    note(ME, `in the inbox: ${action}`);
    const unread = inbox?.items.filter(({ is_read }) => !is_read).at(dice.between('notification', 0, 5));
    if (action === 'read' && unread) void inbox?.markRead(unread.id);
    if (action === 'read all') void inbox?.markAllRead();
    if (action === 'refresh') void inbox?.refresh();
    if (action === 'older') void inbox?.loadMore();
  }

  async function changeLine(): Promise<void> {
    const next = dice.pick('line', ['cut', 'outage', 'back', 'back']);
    if (next === 'cut') return socket.cut();
    if (phone.line.isUp !== (next === 'outage')) return;
    if (next === 'outage') socket.cut();
    await phone.setOnline(next === 'back', dice.chance('phone is offline', 0.5));
  }

  async function changeForeground(): Promise<void> {
    await phone.setForeground(!phone.isForeground());
    if (phone.isForeground() || !dice.chance('phone sleeps', 0.5)) return;
    if (dice.chance('sleep cuts', 0.7)) socket.cut();
    phone.sleep();
    await time.pass(dice.between('sleep', 1, 30) * MINUTE_MS);
    phone.wake();
  }

  async function step(): Promise<void> {
    const { id: chat, names } = dice.pick('chat', CHATS);
    const other = names[dice.between('other', 1, names.length - 1)] ?? ME;
    const roll = dice.between('step', 1, 100);
    if (roll <= 22) await post(other, chat, dice.between('few', 1, 3));
    else if (roll <= 25) await post(other, chat, dice.between('many', 20, 80));
    else if (roll <= 31) await change(other, chat);
    else if (roll <= 35) await react(other, chat);
    else if (roll <= 39) await readAll(other, chat);
    else if (roll <= 47) await changeLine();
    else if (roll <= 54) await changeForeground();
    else if (hasOtherDevice && roll <= 62) await dice.pick('by hand elsewhere', [readAll, change, post])(ME, chat);
    else await phone.touch(touchApp);
  }

  return { step, sent, hasOtherDevice };
}
