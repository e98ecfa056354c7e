/*
 * Checks the room around a game: what it shows when a game can't run, and when an attempt may
 * start. The attempt tests count the start requests that reached the service, because the screen
 * alone would not reveal an extra one. Scripts that change the browser are added before the page
 * opens. Tests about timing install the page's clock, jump past the end of the run, and step
 * through the moments after it.
 */
import { button, press } from './support/find';
import { expect, test } from './support/journey';
import { startSignedIn } from './support/startSignedIn';
import { centreOf, fingerOn } from './support/touch';

test('a game that breaks shows a card with the way back, and works again when it can', async ({ page, service }) => {
  await startSignedIn(page, service);
  // The game, and it alone, can't tell how high its tiles are.
  await page.addInitScript(() => {
    // The real function is kept aside, as the replacement calls it; through Math.log2 it would
    // call itself without end.
    const log2 = Math.log2;
    // The script runs again on each page load, so the second visit is broken afresh although the
    // first one was mended.
    Object.assign(window, { isBroken: true });
    Math.log2 = (value) => {
      if ('isBroken' in window && window.isBroken) throw new Error('No heights today.');
      return log2(value);
    };
  });
  const openBroken = async () => {
    await page.goto('/play?slug=2048');
    await expect(page.getByRole('heading', { name: 'This game hit a snag' })).toBeVisible();
    // Mended once the card is up, and without a reload, so "Try again" has to recover within the
    // same page.
    await page.evaluate(() => Object.assign(window, { isBroken: false }));
  };
  await openBroken();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText('GET READY')).toBeVisible();

  await openBroken();
  await page.getByRole('button', { name: 'Back to lobby' }).click();
  await expect(page).toHaveURL('/user/home');
});

test('a game that is not built yet says so, in a room that can be left and muted', async ({ page, service }) => {
  await startSignedIn(page, service);
  await page.goto('/play?slug=chess');
  await expect(page.getByRole('heading', { name: 'Coming soon' })).toBeVisible();
  await page.getByRole('button', { name: 'Mute' }).click();
  // The reload shows that the mute is remembered beyond the page's own memory.
  await page.reload();
  await expect(page.getByRole('button', { name: 'Unmute' })).toBeVisible();
  await page.getByRole('button', { name: 'Exit game' }).click();
  await expect(page).toHaveURL('/user/home');
});

test('a device that can draw no 3D game says so, and uses up no attempt', async ({ page, service }) => {
  const { id } = await service.startedGroup({ slug: 'rivu-zizi' });
  await startSignedIn(page, service);
  await page.addInitScript(() => {
    const { getContext } = HTMLCanvasElement.prototype;
    Object.assign(HTMLCanvasElement.prototype, {
      getContext(...args: unknown[]) {
        // Other kinds of context still work; the canvas is passed on as "this", which the native
        // method needs.
        return args[0] === 'webgl2' ? null : Reflect.apply(getContext, this, args);
      },
    });
  });
  await page.goto(`/user/tournaments/group/${id}`);
  await press(page, /^Play now/);
  await expect(page.getByRole('heading', { name: 'Not on this phone' })).toBeVisible();
  await press(page, 'Exit game');
  await expect(button(page, /^Play now/)).toBeVisible();
  // The refusal has to come before the start request, or the player would lose an attempt to a
  // game that can't be drawn.
  expect(await service.requests(`/v1/groups/${id}/attempts/start`)).toEqual([]);
});

test('a prize attempt starts from the lobby, never from a link or by a return to a room that was left', async ({
  page,
  service,
}) => {
  const { id } = await service.startedGroup({ slug: '2048' });
  const starts = async () => (await service.requests(`/v1/groups/${id}/attempts/start`)).length;
  const lobby = `/user/tournaments/group/${id}`;
  const room = `play?slug=2048&groupId=${id}`;
  await startSignedIn(page, service);

  // %5C is a backslash, which browsers read as a slash in a web address. The path then climbs out
  // of /user and names the room, yet the lobby must open.
  await page.goto(`/open/user/..%5C${room}`);
  await expect(page).toHaveURL(lobby);
  // The same path as a full link in a chat message, with a plain backslash this time, so a click
  // inside the app is covered too.
  const link = `${new URL(page.url()).origin}/user/..\\${room}`;
  await service.call('POST', '/chats/direct-ada-tunde/messages', { email: 'tunde@brevanto.test', messages: [link] });
  await page.goto('/user/messages/direct-ada-tunde');
  await page.getByRole('link', { name: link }).click();
  await expect(page).toHaveURL(lobby);
  expect(await starts()).toBe(0);

  await press(page, /^Play now/);
  await expect(page.getByText('GET READY')).toBeVisible();
  await press(page, 'Exit game');
  await expect(page).toHaveURL(lobby);
  // Forward returns to the room that was left with "Exit game". It offers a button to resume and
  // sends no start by itself, so the count stays at 1.
  await page.goForward();
  await expect(button(page, 'Resume your attempt')).toBeVisible();
  expect(await starts()).toBe(1);
});

test('the game-over sheet takes no tap and no Back before its result could be seen', async ({ page, service }) => {
  const { id } = await service.startedGroup({ slug: '2048' });
  const starts = async () => (await service.requests(`/v1/groups/${id}/attempts/start`)).length;
  await startSignedIn(page, service);
  await page.clock.install();
  await page.goto(`/play?slug=2048&groupId=${id}&attemptsTotal=3`);
  await press(page, 'Skip');
  await expect(page.getByRole('timer')).toBeVisible();

  // A jump of 400 seconds takes the run past its end. From here the page's time moves by the steps
  // of runFor alone, however slow the machine is.
  await page.clock.pauseAt(Date.now() + 400_000);
  await page.clock.runFor(450);
  await expect(page.getByText('Score recorded')).toBeVisible();
  const finger = await fingerOn(page);
  const playNext = button(page, 'Play next attempt');
  // Both taps and the Escape come 450 ms after the jump. The count of 1 and the path /play show
  // that none of them was taken.
  await finger.tap({ x: 195, y: 60 });
  await finger.tap(playNext);
  await page.keyboard.press('Escape');
  await page.clock.runFor(50);
  expect([await starts(), new URL(page.url()).pathname]).toEqual([1, '/play']);
  // Now 1200 ms have passed since the jump, and the same button works.
  await page.clock.runFor(700);
  await finger.tap(playNext);
  // The request leaves some time after the tap, so the count is polled.
  await expect.poll(starts).toBe(2);
});

test('a double tap on "Back to lobby" does not start the next attempt', async ({ page, service }) => {
  const { id } = await service.startedGroup({ slug: 'vavadi-rozi' });
  const starts = async () => (await service.requests(`/v1/groups/${id}/attempts/start`)).length;
  await startSignedIn(page, service);
  await page.setViewportSize({ width: 844, height: 390 });
  await page.clock.install();
  await page.goto(`/user/tournaments/group/${id}`);
  await press(page, /^Play now/);
  await press(page, 'Skip');
  await expect(page.getByRole('timer')).toBeVisible();
  await page.clock.pauseAt(Date.now() + 400_000);
  await page.clock.runFor(1000);

  const finger = await fingerOn(page);
  // Measured before the first tap, since the button is gone after it and the second tap must land
  // on the same spot.
  const at = await centreOf(button(page, 'Back to lobby'));
  await finger.tap(at);
  await expect(button(page, /^Play/)).toBeVisible();
  // The second tap follows 230 ms later, when the lobby with its own Play button is already on
  // screen.
  await page.clock.runFor(230);
  await finger.tap(at);
  // A start set off by the second tap gets a full second to show up before the count is read.
  await page.clock.runFor(1000);
  expect([await starts(), new URL(page.url()).pathname]).toEqual([1, `/user/tournaments/group/${id}`]);
});

test('the way back to a run resumes it, and starts nothing once its time is up', async ({ page, service }) => {
  const { id } = await service.startedGroup({ slug: '2048' });
  const starts = async () => (await service.requests(`/v1/groups/${id}/attempts/start`)).length;
  // Leaves the room through a notification, without "Exit game", so the run stays open behind the
  // invite page and Back leads to it.
  const followNotification = async () => {
    await service.call('POST', '/notifications', {
      email: 'ada@brevanto.test',
      category: 'social',
      kind: 'mention',
      title: 'Play with us',
      body: 'A friend invites you.',
      deep_link: '/invite?ref=ADA-1',
    });
    await press(page, /^Play with us/);
    await expect(page).toHaveURL(/\/invite/);
  };
  await startSignedIn(page, service);
  await page.clock.install();
  await page.goto(`/user/tournaments/group/${id}`);
  await press(page, /^Play now/);
  await press(page, 'Skip');
  await followNotification();
  await page.goBack();
  await expect(page.getByRole('timer')).toBeVisible();
  // Resuming sends a start request too, so the count goes from 1 to 2. After a plain exit the room
  // would wait for a button instead.
  expect(await starts()).toBe(2);

  await followNotification();
  await service.skip(page, 700);
  await page.goBack();
  await expect(page.getByText(/^This attempt has ended/)).toBeVisible();
  await press(page, 'Back to the lobby');
  await expect(button(page, /^Play (now|next)/)).toBeVisible();
  // Still 2: the room has found the attempt over and sent no further start.
  expect(await starts()).toBe(2);
});
