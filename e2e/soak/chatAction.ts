/*
 * Runs a chat step in two retried phases. The first types the player's own messages and waits for
 * their ticks; the friend's reply is then posted straight to the service, and the second compares
 * the service's stored copies with the bubbles on the screen. The lists of untyped and ticked
 * texts live outside the retries, so they carry over from one try to the next.
 */
import type { Page } from '@playwright/test';

import { bubble, messageField, sendMessage, storedMessages } from '../support/chatSteps';
import { button, press } from '../support/find';
import { Violation } from './books';
import { PATIENCE_MS, retryUntil } from './phone';
import { keepTrying, type Scene } from './scene';

/**
 * Writes a few messages to a friend, who writes one too. A message that was on its way when the app died is not typed
 * again. Every message that got its tick is stored, none is stored twice, and each stored one shows once.
 */
export async function chat(scene: Scene): Promise<void> {
  const { player, step, luck, line, control, counts } = scene;
  const { friend } = player;
  // The step number sets these texts apart from those of other steps, so the count of copies
  // covers this step alone.
  const textOf = (what: string) => `${what} of step ${step}.`;
  const own = ['First', 'Second', 'Third'].map(textOf);
  const reply = textOf('Reply');
  for (const text of [...own, reply]) player.secrets.add(text);
  const untyped = [...own];
  const ticked = [reply];

  await keepTrying(scene, async () => {
    const page = await openChat(scene);
    const typed: string[] = [];
    // Each text leaves the list before it is sent. If sending 'Second' fails, the next try types
    // only 'Third', and 'First' and 'Second' stay unticked, so either may be missing from the
    // service later.
    for (let text = untyped.shift(); text; text = untyped.shift()) {
      await sendMessage(page, text);
      typed.push(text);
    }
    for (const text of typed) {
      const tick = bubble(page, text).getByRole('img', { name: /^(Sent|Delivered|Read)$/ });
      await retryUntil(tick, PATIENCE_MS.outcome / 2);
      ticked.push(text);
    }
  });

  // The cut comes before the reply is posted, so the reply has to show even after losing the
  // socket.
  if (luck.strikes('socket')) line.cutSocket();
  await control.call('POST', `/chats/${friend.chat}/messages`, { email: friend.email, messages: [reply] });

  let isFirstTry = true;
  await keepTrying(scene, async () => {
    const page = (isFirstTry && scene.phone.page) || (await openChat(scene));
    isFirstTry = false;
    await retryUntil(bubble(page, reply));
    const stored = (await storedMessages(control, friend.chat)).map(({ message }) => message);
    for (const text of [...own, reply]) {
      const copies = stored.filter((one) => one === text).length;
      // Two copies are wrong for any text, but none is wrong only after a tick.
      if (copies > 1 || (copies === 0 && ticked.includes(text))) {
        throw new Violation(`The service has ${copies} of the message "${text}"`);
      }
      if (copies === 1) await retryUntil(bubble(page, text));
      if ((await bubble(page, text).count()) > 1) throw new Violation(`The chat shows "${text}" twice.`);
    }
  });
  // Counted after the retries, so a repeated check adds nothing; three ticks and the reply make
  // four.
  for (const _ of ticked) counts.notes.add('accepted messages that were stored and shown once');
}

async function openChat({ phone, player }: Scene): Promise<Page> {
  const page = await phone.openTab('Wallet');
  await press(page, /^Messages/);
  const row = `Open conversation with ${player.friend.name}`;
  await retryUntil(button(page, row));
  await press(page, row);
  await messageField(page).waitFor();
  return page;
}
