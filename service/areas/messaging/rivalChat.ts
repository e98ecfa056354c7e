/*
 * Makes the seeded rivals behave like people in a chat. A group that starts gets one greeting, and
 * a player's message sets off receipts, typing and an answer, each scheduled on the service's
 * clock. Whatever a rival says is decided when its moment comes, because the thread may have moved
 * on since it was scheduled.
 */
import type { Listeners } from '../../core/events';
import { playerById } from '../../core/players';
import { scheduleIn } from '../../core/timeline';
import type { Player } from '../../seed/players';
import type { Service } from '../../service';
import { markUpTo } from './conversations';
import { postMessage, storeMessage } from './messages';
import type { Message, Thread } from './records';
import { blockedBy } from './standing';
import { conversationOf, findThread, memberIds, tellThread } from './threads';

/** When a rival's receipts, typing and reply follow the player's message. */
const DELAY_MS = { delivered: 500, read: 1500, typing: 2200, answer: 4500 } as const;

const GREETINGS = ['Good luck, everyone 🍀', 'Here we go!', 'This board is mine 😄', 'May the best score win.'];
const ANSWERS = [
  'Haha, true 😄',
  'I was just thinking that.',
  'Are you playing tonight?',
  'Nice one!',
  'Let me finish this round first.',
];

export const rivalChatListeners: Listeners = {
  /** The greeting makes no notification: the players have just had one for the start. */
  groupStarted(service, { group }) {
    const thread = findThread(service, 'group', group.id);
    // The first rival in the order of the members speaks. A group of rivals alone gets no
    // greeting, as nobody would read it.
    const [rival] = thread ? rivalsIn(service, thread) : [];
    const hasReaders = group.members.some(({ playerId }) => !playerById(service, playerId).isRival);
    if (thread && rival && hasReaders) storeMessage(service, thread, rival, { message: nextOf(service, GREETINGS) });
  },
};

/** A rival in the thread reads a player's message, types and answers. Of several in a row only the last is answered. */
export function answerSoon(service: Service, { thread, authorId, entities, id }: Message): void {
  // Rivals whom the author has blocked stay silent. Of the others, one who is mentioned goes
  // before the first in the member order.
  const rivals = rivalsIn(service, thread).filter(({ user }) => !blockedBy(service, authorId).has(user.id));
  const rival = rivals.find(({ user }) => entities.some(({ user_id }) => user_id === user.id)) ?? rivals[0];
  if (!rival || !service.world.messaging.rivalsAnswer) return;
  const rivalId = rival.user.id;
  const conversation = conversationOf(service, thread);
  const sayTyping = (is_typing: boolean) => tellThread(service, thread, 'typing', { user_id: rivalId, is_typing });
  // Asked again at each step. With posts at 0 and 3 seconds, the first answer is dropped at 4.5,
  // because its message is no longer the last, and the second comes at 7.5.
  const isWanted = () =>
    thread.messages.at(-1)?.id === id && !thread.isLocked && memberIds(service, thread).includes(rivalId);

  // Receipts don't wait for `isWanted`, so earlier messages in a row get theirs too. Group threads
  // have no participants to mark.
  for (const mark of ['delivered', 'read'] as const) {
    if (conversation) scheduleIn(service, DELAY_MS[mark], () => markUpTo(service, conversation, rivalId, mark, id));
  }
  scheduleIn(service, DELAY_MS.typing, () => isWanted() && sayTyping(true));
  scheduleIn(service, DELAY_MS.answer, () => {
    // Sent even when no answer follows, or the typing sign from 2.2 seconds would stay on.
    sayTyping(false);
    if (isWanted()) postMessage(service, thread, rival, { message: nextOf(service, ANSWERS) });
  });
}

function rivalsIn(service: Service, thread: Thread): Player[] {
  return memberIds(service, thread)
    .map((id) => playerById(service, id))
    .filter(({ isRival }) => isRival);
}

/**
 * Picks by the number of stored messages, so the same steps give the same lines: with 12 messages
 * and five answers, 12 % 5 takes the one at index 2.
 */
function nextOf(service: Service, lines: readonly string[]): string {
  return lines[service.world.messaging.messages.size % lines.length] ?? '';
}
