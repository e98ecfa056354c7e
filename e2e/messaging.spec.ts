/*
 * Drives the chat screens in a browser and checks them against what the service has stored. Locks,
 * mutes and most messages from others are made through `service`, while the signed-in player acts
 * through the page; where two people must see each other live, a second page signs in beside the
 * first and `talk` runs one script on both. Many of the tests lose a request, an answer or the
 * connection on purpose, then compare the stored messages to show that nothing is missing or
 * doubled. Expected counts build on the content a chat starts with, so the tests rely on a known
 * starting state.
 */
import type { Browser, Page } from '@playwright/test';

import type { Conversation } from '../src/messaging/chatTypes';
import { bubble, messageField, sendMessage, storedMessages } from './support/chatSteps';
import { button, topButton } from './support/find';
import { expect, test } from './support/journey';
import type { ServiceControl } from './support/serviceControl';
import { startSignedIn } from './support/startSignedIn';
import { centreOf, fingerOn } from './support/touch';

const KOFI = 'kofi@brevanto.test';
const SQUAD = '/user/messages/saturday-squad';
const PICTURE = 'assets/content/games/covers/2048.webp';

const unreadIn = async (service: ServiceControl, chat: string) =>
  (await service.api<{ conversation: Conversation }>('GET', `/v1/conversations/${chat}`)).conversation.my_unread_count;

const post = (service: ServiceControl, chat: string, messages: string[], email = KOFI) =>
  service.call('POST', `/chats/${chat}/messages`, { email, messages });

/** Holds a bubble until its menu opens, and picks an entry. */
async function choose(page: Page, text: string, entry: string) {
  const finger = await fingerOn(page);
  const menu = page.getByRole('dialog', { name: 'Message actions' });
  // A dialog left from the step before must be gone first, as it could lie over the bubble, and
  // the press goes to a point on the screen. The finger then stays down until the menu shows,
  // since lifting it sooner would make this a tap.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await finger.press(await centreOf(bubble(page, text).getByText(text).first()));
  await expect(menu).toBeVisible();
  await finger.lift();
  await menu.getByText(entry).click();
}

/** The glyph itself takes no touches; the cell around it does. */
const pickEmoji = (page: Page) => page.getByText('😀').first().locator('../..').click();

/**
 * A separate browser context has its own cookies and storage, so this sign-in leaves the first
 * player's session alone. The caller has to close the context when the test is done.
 */
async function secondPlayer(browser: Browser, service: ServiceControl, path: string) {
  const page = await (await browser.newContext()).newPage();
  await startSignedIn(page, service, KOFI);
  await page.goto(path);
  return page;
}

/** Each step is made by one of the two and must show, live, on the other's screen. */
async function talk(ada: Page, kofi: Page) {
  // The typing notice has to be caught while it shows, so the typing is repeated until it is seen.
  // Emptying the field first keeps a second try from entering the text twice.
  await expect(async () => {
    await messageField(ada).fill('');
    await messageField(ada).pressSequentially('Hi @ko');
    await expect(kofi.getByText('ada_plays is typing…')).toBeVisible({ timeout: 2000 });
  }).toPass({ timeout: 30_000 });
  // Picking the suggestion completes the half-typed handle and puts a space after it: the next
  // text is typed without one, yet the other screen shows one. The asterisks are formatting and
  // are absent from what the other player reads.
  await button(ada, '@kofi_m').click();
  await messageField(ada).pressSequentially('*ready?*');
  await button(ada, 'Send').click();
  await expect(bubble(kofi, 'Hi @kofi_m ready?').getByText('@kofi_m', { exact: true })).toBeVisible();

  const finger = await fingerOn(kofi);
  const from = await centreOf(bubble(kofi, 'ready?'));
  await finger.drag(from, { x: from.x + 110, y: from.y });
  await expect(kofi.getByText('Replying to ada_plays')).toBeVisible();
  await sendMessage(kofi, 'Born reddy');
  await expect(button(bubble(ada, 'Born reddy'), 'Go to the message this replies to')).toContainText('ready?');

  await choose(kofi, 'Born reddy', 'Edit');
  await sendMessage(kofi, 'Born for it');
  await expect(bubble(ada, 'Born for it')).toContainText('Edited');

  await choose(ada, 'Born for it', 'React');
  await pickEmoji(ada);
  // Tapping the counter adds the second player's own reaction with the same emoji, so 1 becomes 2
  // on the first player's screen.
  await button(kofi, '😀 1 reaction').click();
  await expect(button(ada, '😀 2 reactions')).toBeVisible();

  await choose(kofi, 'Born for it', 'Delete');
  await button(kofi.getByRole('dialog', { name: 'Delete message' }), 'Delete').click();
  await expect(bubble(ada, 'Born for it')).toHaveCount(0);

  await button(ada, 'Add attachment').click();
  // The wait starts before the click and is awaited after it. If it started later, the chooser
  // could open before anything listened for it.
  const chooser = ada.waitForEvent('filechooser');
  await button(ada, /Photo or video/).click();
  await (await chooser).setFiles(Array.from({ length: 5 }, () => PICTURE));
  await button(ada, 'Send').click();
  await button(kofi, 'Open picture 4 of 5').click();
  await button(kofi, 'Next picture').click();
  // An image that has not loaded has a natural width of 0, so 960 shows that the picture itself
  // arrived and not just its frame.
  await expect(kofi.getByRole('img', { name: 'Picture 5 of 5' })).toHaveJSProperty('naturalWidth', 960);
}

test.use({ actionTimeout: 15_000 });

test.beforeEach(async ({ page, service }) => {
  await service.call('POST', '/chat-rivals', { answering: false });
  await startSignedIn(page, service);
});

test('two players talk in a direct chat, with ticks', async ({ page, browser, service }) => {
  test.slow();
  const kofi = await secondPlayer(browser, service, '/user/messages');
  await page.goto('/user/messages/new');
  await page.getByRole('textbox', { name: 'Search by name or username' }).fill('mensah');
  await page.getByRole('checkbox', { name: 'Select Kofi Mensah' }).click();
  await button(page, 'Start direct chat').click();
  await sendMessage(page, 'First');
  await expect(bubble(page, 'First').getByRole('img', { name: 'Sent' })).toBeVisible();
  // The row's texts run together: the preview `First`, then the unread count 1. Opening the row is
  // what turns the sender's tick to Read.
  await expect(button(kofi, 'Open conversation with Ada Obi')).toContainText('First1');
  await button(kofi, 'Open conversation with Ada Obi').click();
  await expect(bubble(page, 'First').getByRole('img', { name: 'Read' })).toBeVisible();

  // The chat's id is the last part of the page's address. Losing the next read request holds the
  // second message at Delivered; otherwise the open thread could mark it as read before that state
  // is seen. This has to be set up before the message is sent.
  await service.next({
    method: 'POST',
    path: `/v1/conversations/${page.url().split('/').pop()}/read`,
    lost: 'request',
  });
  await sendMessage(page, 'Second');
  await expect(bubble(page, 'Second').getByRole('img', { name: 'Delivered' })).toBeVisible();
  await talk(page, kofi);
  await kofi.context().close();
});

test("two players talk in a tournament's chat, without ticks", async ({ page, browser, service }) => {
  test.slow();
  const { id } = await service.startedGroup({ slug: '2048', emails: ['ada@brevanto.test', KOFI] });
  const kofi = await secondPlayer(browser, service, `/user/tournaments/group/${id}/chat`);
  await page.goto(`/user/tournaments/group/${id}`);
  await button(page, 'Open group chat').click();
  await talk(page, kofi);
  // The absence is checked after `talk`, when both players have sent messages. In an empty chat it
  // would hold without proving anything.
  await expect(page.getByRole('img', { name: /^(Sent|Delivered|Read)$/ })).toHaveCount(0);
  await kofi.context().close();
});

test('messages written offline arrive once and in order, also when their chat is left; a lost answer leaves no failed copy', async ({
  page,
  service,
}) => {
  // The chat starts with three messages, so the slice leaves what the test has sent. Comparing the
  // whole list catches a missing, doubled or swapped message.
  const texts = async () => (await storedMessages(service, 'saturday-squad')).slice(3).map(({ message }) => message);
  await page.goto(SQUAD);
  await expect(bubble(page, 'Count me in.')).toBeVisible();
  await page.context().setOffline(true);
  await sendMessage(page, 'Offline A');
  await sendMessage(page, 'Offline B');
  await expect(button(page, 'Retry sending')).toHaveCount(2);
  // The chat is left before the connection returns, so the waiting messages must go out without
  // their thread on screen.
  await button(page, 'Back').click();
  await page.context().setOffline(false);
  await expect.poll(texts).toEqual(['Offline A', 'Offline B']);
  await button(page, 'Open conversation with Saturday squad').click();
  await expect(bubble(page, 'Offline B')).toBeVisible();
  await expect(button(page, 'Retry sending')).toHaveCount(0);

  // This time the message is stored and its answer is lost, so the page can't tell success from
  // failure by itself. Sending again must not add an entry: the stored list may grow by one, and
  // the thread must show one bubble with no retry button.
  await service.next({ method: 'POST', path: '/v1/conversations/saturday-squad/messages', lost: 'answer' });
  await sendMessage(page, 'Answer lost');
  await expect.poll(texts).toEqual(['Offline A', 'Offline B', 'Answer lost']);
  await expect(messageField(page)).toBeEditable();
  await expect(button(page, 'Retry sending')).toHaveCount(0);
  await expect(page.getByText("Couldn't send")).toHaveCount(0);
  await expect(bubble(page, 'Answer lost')).toHaveCount(1);
});

test('sixty messages that arrive while the thread is closed are all there, in order', async ({ page, service }) => {
  const lines = Array.from({ length: 87 }, (_, index) => `Line ${index + 1}.`);
  // The first visit finds 27 lines and the other 60 come after it. On return the thread has to
  // join the new messages to those it had already loaded, without a gap between them.
  await post(service, 'saturday-squad', lines.slice(0, 27));
  await page.goto('/user/messages');
  await button(page, 'Open conversation with Saturday squad').click();
  await expect(bubble(page, 'Line 27.')).toBeVisible();
  await button(page, 'Back').click();
  await post(service, 'saturday-squad', lines.slice(27));
  await button(page, 'Open conversation with Saturday squad').click();
  await expect(bubble(page, 'Line 87.')).toBeVisible();

  // Only the rows near the screen are mounted, so they are collected on the way up.
  const seen = new Set<string>();
  // Each pass notes the mounted lines, scrolls to the last row, which is the oldest because the
  // list runs from new to old, and fails until the top is reached and all 87 lines have been seen.
  // `toPass` repeats it, and `seen` lives outside so that it grows from pass to pass.
  const climb = async () => {
    const mounted = (await page.getByRole('article').allInnerTexts()).flatMap((text) => /Line \d+\./.exec(text) ?? []);
    expect(new Set(mounted).size).toBe(mounted.length);
    for (const line of mounted) seen.add(line);
    await page
      .getByRole('article')
      .last()
      .evaluate((row) => row.scrollIntoView());
    await expect(bubble(page, 'Welcome to the squad')).toBeVisible({ timeout: 200 });
    expect([...seen].sort((a, b) => lines.indexOf(a) - lines.indexOf(b))).toEqual(lines);
    const places = mounted.map((line) => lines.indexOf(line));
    expect(places).toEqual(places.toSorted((a, b) => b - a));
  };
  await expect(climb).toPass({ intervals: [100] });
  await expect(page.getByText('Start of the conversation')).toBeVisible();
});

test('in a long thread a quote leads to its message, and the mention list keeps its height', async ({
  page,
  service,
}) => {
  // Rows get higher upwards, so an estimate by the newest ones falls short.
  const lines = Array.from(
    { length: 80 },
    (_, index) => `Line ${index + 1}. ${'More words. '.repeat((80 - index) / 4)}`,
  );
  await post(service, 'saturday-squad', lines);
  const original = (await storedMessages(service, 'saturday-squad')).find(({ message }) => message === lines[29]);
  const reply = { message: 'Still so?', reply_to_id: original?.id, client_message_id: 'journey' };
  await service.api('POST', '/v1/conversations/saturday-squad/messages', reply, KOFI);
  await page.goto(SQUAD);
  await messageField(page).pressSequentially('@');
  const mentions = page.getByRole('button', { name: /^@/ });
  await expect(mentions).toHaveCount(4);
  await expect(mentions.last()).toBeInViewport({ ratio: 1 });
  await mentions.last().click();

  const quote = button(bubble(page, 'Still so?'), 'Go to the message this replies to');
  await quote.click();
  // Requests for older messages carry `before` in their path. Exactly one of them shows that the
  // quoted message was not loaded at first and that the click fetched a single page to reach it.
  const older = async () =>
    (await service.requests('/v1/conversations/saturday-squad/messages')).filter(({ path }) => path.includes('before'));
  await expect.poll(older).toHaveLength(1);
  const quoted = bubble(page, 'Line 30.').filter({ hasNotText: 'Still so?' });
  await expect(async () => {
    await quote.click();
    await expect(quoted).toBeInViewport({ ratio: 1, timeout: 3000 });
  }).toPass();
});

test('a reader of older messages lacks none that was missed, and asks again for a page that failed', async ({
  page,
  service,
}) => {
  const lines = Array.from({ length: 80 }, (_, index) => `Line ${index + 1}.`);
  await post(service, 'saturday-squad', lines);
  await page.goto(SQUAD);
  await bubble(page, 'Line 80.').waitFor();
  // The first request for older messages fails and `times: 1` lets the next one through, so the
  // button can load the page that scrolling did not get.
  await page.route('**/saturday-squad/messages?before=*', (route) => route.abort(), { times: 1 });
  const oldest = page.getByRole('article').last();
  const more = button(page, 'Load earlier messages');
  await expect(async () => {
    await oldest.evaluate((row) => row.scrollIntoView());
    await expect(more).toBeInViewport({ timeout: 500 });
  }).toPass();
  await more.click();
  await expect(bubble(page, 'Line 50.')).toBeVisible();

  await page.context().setOffline(true);
  // `Missed.` is the oldest of the messages posted while offline, with 80 more after it. A thread
  // that fetched just the newest ones on reconnecting would look complete at its end and still
  // lack this one.
  await post(service, 'saturday-squad', ['Missed.', ...lines]);
  await page.context().setOffline(false);
  // From the oldest message downwards, since only a part of the list is drawn.
  await expect(async () => {
    await oldest.evaluate((row) => row.scrollIntoView());
    await expect(bubble(page, 'Welcome to the squad')).toBeInViewport({ timeout: 500 });
  }).toPass();
  // The wheel acts on whatever is under the pointer, so the pointer is put over the list first.
  await page.mouse.move(195, 400);
  await expect(async () => {
    await page.mouse.wheel(0, 400);
    await expect(bubble(page, 'Missed.')).toBeVisible({ timeout: 200 });
  }).toPass();

  // They are unread until the reader has seen the end, also when the player's own message stands there.
  const unread = () => unreadIn(service, 'saturday-squad');
  // The 1 + 80 messages from the offline time must all still be unread, although the reader is
  // scrolling among them. The count is read once and not polled, because it has to hold at this
  // moment.
  expect(await unread()).toBe(81);
  await sendMessage(page, 'Caught up');
  await expect.poll(unread).toBe(0);
});

test('a chat that is opened above itself marks what is read there, and keeps the place of the reader below', async ({
  page,
  service,
}) => {
  const lines = Array.from({ length: 80 }, (_, index) => `Line ${index + 1}.`);
  await post(service, 'saturday-squad', lines);
  await page.goto(SQUAD);
  await bubble(page, 'Line 80.').waitFor();
  const older = bubble(page, 'Line 20.');
  await expect(async () => {
    await page
      .getByRole('article')
      .last()
      .evaluate((row) => row.scrollIntoView());
    await expect(older).toBeInViewport({ timeout: 500 });
  }).toPass();

  await post(service, 'direct-ada-tunde', ['Squad?'], 'tunde@brevanto.test');
  // The button's name ends with the new message, so this opens the chat it was posted in. After
  // the second such button the screens lie as squad, direct chat, squad: one chat is open twice,
  // at different places.
  await button(page, /Squad\?$/).click();
  await bubble(page, 'Squad?').waitFor();
  await post(service, 'saturday-squad', ['Are you there?']);
  await button(page, /Are you there\?$/).click();
  await expect.poll(() => unreadIn(service, 'saturday-squad')).toBe(0);
  for (let screens = 2; screens > 0; screens -= 1) await topButton(page, 'Back').click();
  await expect(older).toBeInViewport();
});

test('what a blocked player wrote hides no message before it', async ({ page, service }) => {
  const chatter = Array.from({ length: 65 }, (_, index) => `Noise ${index + 1}.`);
  await post(service, 'saturday-squad', chatter);
  // The newest message is the last of the noise, so its author is the player to block.
  const kofi = (await storedMessages(service, 'saturday-squad')).at(-1)?.user_id;
  await service.api('POST', '/v1/chat/blocks', { user_id: kofi }, 'ada@brevanto.test');
  await page.goto(SQUAD);
  await expect(bubble(page, 'Welcome to the squad')).toBeVisible();

  // The hidden run is now 130 messages long, with visible ones on both sides. After the reload the
  // thread starts from the newest message again and must read on past a long stretch that gives it
  // nothing to show.
  await post(service, 'saturday-squad', chatter);
  await post(service, 'saturday-squad', ['Quiet today.'], 'sade@brevanto.test');
  await page.reload();
  await expect(bubble(page, 'Quiet today.')).toBeVisible();
  await expect(bubble(page, 'Welcome to the squad')).toBeVisible();
});

test('a player reports and blocks another, appeals a removal, and is told of a lock and a mute', async ({
  page,
  service,
}) => {
  await page.goto(SQUAD);
  await choose(page, 'Count me in.', 'Report');
  await page.getByRole('radio', { name: 'Spam' }).click();
  await button(page, 'Send report').click();
  await button(page, 'Block @kofi_m').click();
  await expect(page.getByText('You have blocked @kofi_m.')).toBeVisible();
  await button(page, 'Done').click();
  await expect(bubble(page, 'Count me in.')).toHaveCount(0);
  // `toMatchObject` also compares the length of an array, so exactly one report may have been
  // filed.
  expect(await service.call('GET', '/chat-reports')).toMatchObject([
    { target_type: 'conversation_message', reason: 'spam' },
  ]);

  await service.call('POST', `/chat-messages/${(await storedMessages(service, 'saturday-squad'))[0]?.id}/moderate`, {});
  await button(page, 'Ask for a review of this removal').click();
  await button(page, 'OK').click();
  await expect(bubble(page, 'Removed by a moderator')).toContainText('Review requested. We will let you know.');

  await service.call('POST', '/chats/saturday-squad/lock', {});
  await expect(page.getByText('This chat is locked by a moderator. You can read it')).toBeVisible();
  await service.call('POST', '/chat-mutes', { email: 'ada@brevanto.test' });
  await sendMessage(page, 'Hello?');
  await button(page, 'Discard message').click();
  await expect(page.getByRole('alert').filter({ hasText: 'chat rules' })).toContainText('A moderator has muted you');
});

for (const answers of ['each answer arrives', 'no answer arrives'])
  test(`a player makes a group, adds, promotes and removes members, and leaves it, when ${answers}`, async ({
    page,
  }) => {
    // Requests that change something reach the service through `route.fetch`, but the page sees
    // them fail; reads pass through untouched. The screens therefore have to find out by reading
    // that the change was made. The pattern covers the bare path, used to create a chat, as well
    // as the paths below it.
    if (answers === 'no answer arrives')
      await page.route('**/v1/conversations{,/**}', (route) =>
        route.request().method() === 'GET' ? route.fallback() : route.fetch().then(() => route.abort()),
      );
    const member = (name: string) => page.getByRole('group', { name });
    await page.goto('/user/messages');
    await button(page, 'New conversation').click();
    for (const name of ['Kofi Mensah', 'Sade Bello'])
      await page.getByRole('checkbox', { name: `Select ${name}` }).click();
    await page.getByRole('textbox', { name: 'Group name (optional)' }).fill('Night owls');
    await button(page, 'Create group · 2').click();
    await button(page, 'Conversation info').click();
    await button(page, 'Add members').click();
    await page.getByRole('checkbox', { name: 'Select Tunde Ajayi' }).click();
    await button(page, 'Add 1').click();
    await button(member('Tunde Ajayi'), 'Promote to admin').click();
    await expect(member('Tunde Ajayi')).toContainText('Admin');
    await button(member('Sade Bello'), 'Remove from group').click();
    await button(page, 'Confirm').click();
    // The creator and the two picked members make 3; one is added and one removed, so 3 are left.
    await expect(page.getByText('Members (3)')).toBeVisible();
    await expect(page.getByText(/couldn't/i)).toHaveCount(0);
    await button(page, 'Leave group').click();
    await button(page, 'Leave').click();
    await expect(button(page, 'Open conversation with Saturday squad')).toBeVisible();
    await expect(button(page, 'Open conversation with Night owls')).toHaveCount(0);
  });

test('a message forwarded to three chats, of which one refuses and one answer is lost, arrives once in each', async ({
  page,
  service,
}) => {
  const chats = {
    'community-ng': 'Brevanto Nigeria',
    'direct-ada-tunde': 'Tunde Ajayi',
    'saturday-squad': 'Saturday squad',
  };
  await service.call('POST', '/chats/community-ng/lock', {});
  await page.goto(SQUAD);
  await choose(page, 'Count me in.', 'Forward');
  for (const title of Object.values(chats)) await page.getByRole('checkbox', { name: `Forward to ${title}` }).click();
  // The second click must not reach the send button of the next step: the line below still has to
  // find it waiting with all 3 chats.
  await button(page, 'Next · 3 selected').dblclick();
  await button(page, 'Send to 3 chats').click();
  await expect(page.getByText('Sent to 2 of 3. Tap send to retry the rest.')).toBeVisible();

  await service.call('POST', '/chats/community-ng/lock', { locked: false });
  // The service handles the message, but the page sees a failed request. The second send is
  // answered normally and must be recognised as the same message, or the chat would hold two.
  await page.route('**/community-ng/messages', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await button(page, 'Send to 1 chat').click();
  await expect(page.getByText(/nothing is sent twice/)).toBeVisible();
  await button(page, 'Send to 1 chat').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  const copies = async (chat: string) =>
    (await storedMessages(service, chat)).filter(({ message }) => message === 'Count me in.').length;
  // The counts follow the key order of `chats`. The last is 2 because the squad already held the
  // original that was forwarded.
  expect(await Promise.all(Object.keys(chats).map(copies))).toEqual([1, 1, 2]);
});

test('a staff member posts one message under an official name, and the next under their own', async ({
  page,
  service,
}) => {
  await service.call('POST', '/chat-staff', { email: 'ada@brevanto.test' });
  await page.goto(SQUAD);
  await button(page, 'Send as Brevanto Support').click();
  await expect(page.getByText('This message will show as Brevanto Support.')).toBeVisible();
  await sendMessage(page, 'From the team');
  // The name and its badge have no space between them in the bubble's text. The null label of the
  // second stored message below shows that the official name was dropped after one use.
  await expect(bubble(page, 'From the team')).toContainText('Brevanto SupportOfficial');
  await sendMessage(page, 'From me');
  await expect
    .poll(async () => (await storedMessages(service, 'saturday-squad')).slice(3))
    .toMatchObject([{ author_label: 'Brevanto Support' }, { author_label: null }]);
});

test('the draft outlives a failed download of the emoji keyboard, and an emoji inside a mention ends it', async ({
  page,
  service,
}) => {
  await page.goto(SQUAD);
  await messageField(page).pressSequentially('@ko');
  await button(page, '@kofi_m').click();
  // One failed download is enough for the dialog; the later click on the same button loads the
  // keyboard. The mention typed before it must still be in the field.
  await page.route('**/EmojiKeyboard*', (route) => route.abort(), { times: 1 });
  await button(page, 'Add emoji').click();
  await button(page.getByRole('dialog', { name: "Couldn't load emoji" }), 'OK').click();

  await expect(page.getByRole('dialog')).toHaveCount(0);
  // A space follows the picked handle, so from the end three steps left pass the space, the `m`
  // and the `_`. The emoji then lands inside the handle.
  for (const key of ['End', 'ArrowLeft', 'ArrowLeft', 'ArrowLeft']) await messageField(page).press(key);
  await button(page, 'Add emoji').click();
  await pickEmoji(page);
  await button(page, 'Send').click();
  const posts = () => service.requests('/v1/conversations/saturday-squad/messages');
  const sent = async () => (await posts()).find(({ method }) => method === 'POST')?.body;
  await expect.poll(sent).toMatchObject({ message: '@kofi😀_m' });
  // The altered handle no longer names a member, so it must go out as plain text. The poll above
  // has already waited for the request, so its body exists here.
  expect(await sent()).not.toHaveProperty('entities');
});

test("a lobby's invite reaches the community once after a lost answer, and a profile leads to a direct chat", async ({
  page,
  service,
}) => {
  const { id } = await service.startedGroup({ slug: '2048' });
  await page.goto(`/user/tournaments/group/${id}`);
  // The invite is stored although the page sees its request fail once. One stored message with a
  // join link then shows that the repeat added no second invite.
  await page.route('**/community-ng/messages', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await button(page, 'Post this invite in the Community chat').click();
  await button(page, 'Open chat').click();
  expect(
    (await storedMessages(service, 'community-ng')).filter(({ message }) => message.includes('/join/')),
  ).toHaveLength(1);

  // The lookahead leaves out buttons whose name starts with `View game`, so the first match leads
  // to a profile.
  await button(page, /^View (?!game)/)
    .first()
    .click();
  await button(page, 'Message').click();
  await expect(page).not.toHaveURL(/community-ng/);
  await expect(button(page, 'Conversation info')).toContainText('@');
});
