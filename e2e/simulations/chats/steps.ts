import { act } from '@testing-library/react-native';

import { MINUTE_MS } from '@/core/time/durations';
import type { ThreadController } from '@/messaging/thread/useThread';
import type { useNotifications } from '@/notifications/centre/useNotifications';

import type { Line } from './chatsLine';
import type { ChatsService, Terms } from './chatsService';
import type { Order } from './simulate';

export const ME = 'ada';
export const CHATS: readonly [Terms, ...Terms[]] = [
  { id: 'direct', type: 'direct', names: ['ada', 'kofi'] },
  { id: 'squad', type: 'group', names: ['ada', 'kofi', 'sade'] },
  { id: 'town', type: 'group', names: ['ada', 'kofi', 'sade', 'zainab', 'emeka'] },
  { id: 'cup', type: 'tournament', names: ['ada', 'kofi', 'sade'] },
];
const EMOJI = ['🔥', '👍'] as const;

type Phone = {
  readonly screens: () => readonly string[];
  readonly show: (screens: readonly string[]) => void;
  readonly thread: (chat: string) => ThreadController | undefined;
  readonly inbox: () => ReturnType<typeof useNotifications> | undefined;
  readonly isInFront: () => boolean;
  readonly move: (isInFront: boolean) => void;
  readonly tellNetwork: (isOnline: boolean) => void;
};

/** What can happen at any moment: the player's hands, their other device, the other players and the line. */
export function playChats(
  { dice, clock, note }: Order,
  service: ChatsService,
  line: Line,
  phone: Phone,
  pass: (ms: number) => Promise<void>,
) {
  const hasOtherDevice = dice.chance('another device', 0.4);
  /** What the player has sent from this phone, by chat. */
  const sent = new Map<string, string[]>();
  let written = 0;

  const ignore = () => undefined;

  async function post(author: string, chat: string, count = 1) {
    note(`${author} writes ${count} in ${chat}`);
    for (let turn = 0; turn < count; turn += 1) {
      written += 1;
      await service.write(author, chat, `${author} ${written}`);
      await pass(5);
    }
  }

  /** Edits or deletes one of the author's newest messages. */
  async function change(author: string, chat: string) {
    const { rows } = await service.page(author, chat);
    const row = rows.filter(({ user_id }) => user_id === service.idOf(author)).at(-dice.between('changed', 1, 6));
    if (!row) return;
    const isDelete = dice.chance('delete', 0.6);
    note(`${author} ${isDelete ? 'deletes' : 'edits'} "${row.message}" in ${chat}`);
    if (isDelete) await service.change(author, chat, 'DELETE', row.id);
    else await service.change(author, chat, 'PATCH', row.id, { message: `${row.message}!` });
  }

  async function react(name: string, chat: string) {
    const row = (await service.page(name, chat)).rows.at(-dice.between('reacted', 1, 6));
    if (!row) return;
    note(`${name} reacts to "${row.message}" in ${chat}`);
    await service.change(name, chat, 'POST', `${row.id}/reactions`, { emoji: dice.pick('emoji', EMOJI) });
  }

  async function readAll(name: string, chat: string) {
    note(`${name} reads ${chat}${name === ME ? ' on another device' : ''}`);
    await service.call(name, 'POST', `/v1/conversations/${chat}/read`, {});
  }

  /** With the phone in hand: on the screen in front, or on the way to another. */
  function touchApp(): void {
    if (!phone.isInFront()) return;
    const screens = phone.screens();
    const screen = screens.at(-1) ?? '';
    const thread = phone.thread(screen);
    if (thread && dice.chance('stays in the chat', 0.6)) return touchChat(screen, thread);
    if (screen === 'inbox' && dice.chance('stays in the inbox', 0.5)) return touchInbox();
    const next = dice.pick('screen', ['back', 'list', 'list', 'inbox', ...CHATS.map(({ id }) => id)]);
    note(`the player goes ${next === 'back' ? 'back' : `to ${next}`}`);
    phone.show(next === 'back' ? screens.slice(0, -1) : [...screens.filter((id) => id !== next), next]);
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
    note(`the player's hand in ${chat}: ${action} "${row?.message}"`);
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
    const inbox = phone.inbox();
    const action = dice.pick('inbox action', ['read', 'read', 'read all', 'refresh', 'older']);
    note(`the player's hand in the inbox: ${action}`);
    const unread = inbox?.items.filter(({ is_read }) => !is_read).at(dice.between('notification', 0, 5));
    if (action === 'read' && unread) void inbox?.markRead(unread.id);
    if (action === 'read all') void inbox?.markAllRead();
    if (action === 'refresh') void inbox?.refresh();
    if (action === 'older') void inbox?.loadMore();
  }

  function changeLine(): void {
    const next = dice.pick('line', ['cut', 'outage', 'back', 'back']);
    if (next === 'cut' || line.isUp !== (next === 'outage')) return next === 'cut' ? line.cut() : undefined;
    note(next === 'outage' ? 'an outage begins' : 'the outage is over');
    line.isUp = next === 'back';
    if (!line.isUp) line.cut();
    // Only some outages are the phone's own.
    if (line.isUp || dice.chance('phone is offline', 0.5)) phone.tellNetwork(line.isUp);
  }

  function changeForeground(): void {
    note(phone.isInFront() ? 'the app goes to the background' : 'the app comes to the front');
    phone.move(!phone.isInFront());
    if (phone.isInFront() || !dice.chance('phone sleeps', 0.5)) return;
    note('the phone sleeps');
    if (dice.chance('sleep cuts', 0.7)) line.cut();
    clock.sleep(dice.between('sleep', 1, 30) * MINUTE_MS);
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
    else if (roll <= 47) await act(async () => changeLine());
    else if (roll <= 54) await act(async () => changeForeground());
    else if (hasOtherDevice && roll <= 62) await dice.pick('by hand elsewhere', [readAll, change, post])(ME, chat);
    else await act(async () => touchApp());
  }

  return { step, sent, hasOtherDevice };
}
