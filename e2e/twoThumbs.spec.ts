/*
 * Drives the games with two touches at once and checks that neither thumb disturbs the other. Each
 * test starts a group, signs in, sits down at the game and closes its help where needed, then
 * sends touches through the seat's `finger` and reads the game's live state back from the page.
 * Where a test needs a certain situation, such as a full surge meter, `resumeFrom` supplies the
 * board before `sitDown` opens the game. Touches are told apart by id, so a thumb stays down until
 * that same id is lifted.
 */
import { createInitialState as newNovaRun, type NovaRushState, SURGE_FULL } from '../src/games/rivu-zizi/engine';
import { createInitialState as newJungleRun, type JungleDashState } from '../src/games/vavadi-rozi/engine';
import { createInitialState } from '../src/games/zirazud-uzuder/engine';
import { duvavEdor } from './players/duvavEdor';
import { playerRivuZizi, playerVavadiRozi, playerZevovaDuvi } from './players/runners';
import { vidurUzazo } from './players/vidurUzazo';
import { vurivIzure } from './players/vurivIzure';
import { playFor, zirazudUzuder } from './players/zirazudUzuder';
import { expect, test } from './support/journey';
import { resumeFrom, type ScreenPlayer, sitDown } from './support/screenPlayer';
import { startSignedIn } from './support/startSignedIn';
import { centreOf, type Finger } from './support/touch';
import { watchRun } from './support/watchRun';

/**
 * These are the touch ids. 0 is also the default id of the finger's methods, so a call without an
 * id acts as LEFT.
 */
const [LEFT, RIGHT] = [0, 1];

test('Zirazud Uzuder: one thumb looks as far while the other holds FIRE, and the other can duck', async ({
  page,
  service,
}) => {
  test.setTimeout(90_000);
  const { id } = await service.startedGroup({ slug: zirazudUzuder.slug });
  await startSignedIn(page, service);
  // No soldier comes, so the aim assist never turns the view.
  await resumeFrom(page, { ...createInitialState(0, 1), intermission: 600 });
  const { seat, closeHelp } = await sitDown(page, zirazudUzuder, id);
  const { finger } = seat;
  await closeHelp();
  // With the clock standing still every drag counts as slow, however busy the machine is.
  await page.evaluate('{ const now = performance.now(); performance.now = () => now; }');

  /** The left thumb stays down afterwards. */
  async function look(dx: number): Promise<number> {
    // Read before the touch, so that the result is the turn made by this drag alone, wherever the
    // view pointed earlier.
    const before = await playFor(page, 2);
    await finger.press({ x: 300, y: 200 }, LEFT);
    // A drag of 84 pixels goes out as 6 moves, as 84 / 14 = 6. Both calls below use the same
    // distance, so their turns can be compared.
    await finger.moveTo({ x: 300 + dx, y: 200 }, LEFT);
    return (await playFor(page, 2)).aimYaw - before.aimYaw;
  }

  const alone = await look(84);
  // Without this, a drag that turned nothing would make the comparison below pass as 0 against 0.
  expect(alone).toBeGreaterThan(0.1);
  // `look` leaves its thumb down, so it is lifted here to let the next call begin a fresh touch.
  await finger.lift(LEFT);
  await finger.press(await centreOf(page.getByRole('button', { name: 'Hold to fire' })), RIGHT);
  // Two digits allow a difference of less than 0.005.
  expect(await look(84)).toBeCloseTo(alone, 2);
  expect(await playFor(page, 2)).toMatchObject({ trigger: true });

  await finger.lift(RIGHT);
  expect(await playFor(page, 2)).toMatchObject({ trigger: false });
  await finger.press(await centreOf(page.getByRole('button', { name: 'Duck into cover' })), RIGHT);
  await finger.lift(RIGHT);
  const ducked = await playFor(page, 2);
  expect(ducked.duck).toBe(true);
  // The left thumb still lies at x = 384 from the second look. Going back to 300 is the same 84
  // pixels the other way, so the view should turn back by `alone`, here to within 0.05.
  await finger.moveTo({ x: 300, y: 200 }, LEFT);
  expect((await playFor(page, 2)).aimYaw).toBeCloseTo(ducked.aimYaw - alone, 1);
});

for (const player of [playerRivuZizi, playerZevovaDuvi]) {
  test(`${player.slug}: while one thumb rests, each swipe of the other counts in full`, async ({ page, service }) => {
    const { id } = await service.startedGroup({ slug: player.slug });
    await startSignedIn(page, service);
    const { seat, closeHelp } = await sitDown(page, player, id);
    const { finger } = seat;
    await closeHelp();
    // Without a tick to wait for, this reads the state and holds the page's animation frames. The
    // run therefore hardly moves on between a swipe and its check, and the jump below is still in
    // the air when the next swipe comes.
    const run = () => watchRun<NovaRushState>(page);
    const swipe = async (thumb: number, dx: number, dy: number) => {
      await finger.press({ x: 280, y: 600 }, thumb);
      await finger.moveTo({ x: 280 + dx, y: 600 + dy }, thumb);
      await finger.lift(thumb);
    };
    const { lane } = await run();
    // This thumb stays down through both swipes of the other one.
    await finger.press({ x: 80, y: 600 }, LEFT);
    await swipe(RIGHT, 0, -60);
    const inTheAir = await run();
    expect(inTheAir).toMatchObject({ lane, onGround: false });
    await swipe(RIGHT, -40, 0);
    // 40 pixels to the left make one lane, even in mid-air.
    expect(await run()).toMatchObject({ lane: lane - 1 });
    // The thumb that rested can swipe as well. Its lane change waits for the one before it.
    await finger.moveTo({ x: 120, y: 600 }, LEFT);
    // The left thumb's 40 pixels to the right undo the earlier change: lane - 1 + 1 = lane. The 60
    // ticks leave time for both changes to finish.
    expect(await watchRun<NovaRushState>(page, inTheAir.tickCount + 60)).toMatchObject({ lane });

    // A tap counts while the other thumb is down, and leaves that thumb's touch alone.
    await finger.lift(LEFT);
    // Ticks are counted from the jump, which has to be over before the tap is checked on the
    // ground.
    expect(await watchRun<NovaRushState>(page, inTheAir.tickCount + 150)).toMatchObject({ onGround: true });
    await finger.press({ x: 80, y: 600 }, LEFT);
    await finger.tap({ x: 350, y: 600 }, RIGHT);
    expect(await run()).toMatchObject({ lane: lane + 1, onGround: true });
    // The touch pressed before the tap is still down, so moving it up by 60 pixels must count as a
    // jump.
    await finger.moveTo({ x: 80, y: 540 }, LEFT);
    expect(await run()).toMatchObject({ onGround: false });
  });
}

for (const player of [vurivIzure, duvavEdor, vidurUzazo]) {
  test(`${player.slug}: a thumb that rests on the board leaves the moves to the other`, async ({ page, service }) => {
    const { id } = await service.startedGroup({ slug: player.slug });
    await startSignedIn(page, service);
    const game = await sitDown(page, player, id);
    if (!player.opensWithHelp) await game.closeHelp();
    // The resting thumb takes id 1, which leaves the default id 0 free.
    await game.seat.finger.press({ x: 24, y: 560 }, RIGHT);
    await game.turn();
    // The score in the newest saved board, or undefined while nothing has been saved. A save comes
    // some time after the moves, so the value is polled.
    const savedScore = async () => {
      const saves = await service.requests(`/v1/groups/${id}/attempts/*/state`);
      return (saves.at(-1)?.body as { game_state?: { score: number } } | undefined)?.game_state?.score;
    };
    await expect.poll(savedScore).toBeGreaterThan(0);
  });
}

test('a thumb that holds a drag leaves the boosters and WARP to the other', async ({ page, service }) => {
  test.setTimeout(90_000);
  await startSignedIn(page, service);
  // Takes the finger as a parameter because the two games below each have a seat of their own.
  // Lifting RIGHT ends that touch alone and leaves the held drag in place.
  const press = async (finger: Finger, name: RegExp | string) => {
    await finger.press(await centreOf(page.getByRole('button', { name })), RIGHT);
    await finger.lift(RIGHT);
  };

  const nova = await service.startedGroup({ slug: playerRivuZizi.slug });
  // The full meter makes WARP available from the start.
  await resumeFrom(page, { ...newNovaRun(0, 1), surgeMeter: SURGE_FULL });
  const { seat, closeHelp } = await sitDown(page, playerRivuZizi, nova.id);
  const { finger } = seat;
  await closeHelp();
  await finger.press({ x: 80, y: 500 }, LEFT);
  await finger.moveTo({ x: 120, y: 500 }, LEFT);
  await press(finger, /^Shield booster/);
  await press(finger, 'Warp surge');
  expect(await watchRun<NovaRushState>(page)).toMatchObject({ shieldCharges: 1, surging: true });
  // Takes away the handler for the start of an attempt, so the next game does not begin from the
  // board set up for this one.
  await page.unroute('**/attempts/start');

  const jungle = await service.startedGroup({ slug: playerVavadiRozi.slug });
  const jungleRun = await sitDown(page, playerVavadiRozi, jungle.id);
  const thumbs = jungleRun.seat.finger;
  await jungleRun.closeHelp();
  await thumbs.press({ x: 200, y: 200 }, LEFT);
  // Dragging down makes the runner duck, and the thumb stays there. `ducking` must still be true
  // after the other thumb has pressed the booster.
  await thumbs.moveTo({ x: 200, y: 240 }, LEFT);
  await press(thumbs, /^Shield booster/);
  expect(await watchRun<JungleDashState>(page)).toMatchObject({ shieldCharges: 1, ducking: true });
  // The second thumb swipes up by 60 pixels while the first is still down, and the jump has to
  // count.
  await thumbs.press({ x: 600, y: 250 }, RIGHT);
  await thumbs.moveTo({ x: 600, y: 190 }, RIGHT);
  expect(await watchRun<JungleDashState>(page)).toMatchObject({ onGround: false });
});

test('a swipe that begins on a booster, WARP or Grenade steers and spends nothing', async ({ page, service }) => {
  test.setTimeout(120_000);
  await startSignedIn(page, service);
  // Opens a game on the given board and returns a function that drags from the middle of a named
  // button. The start handler is removed once the game is open, so the next call can set its own
  // board.
  const sit = async (player: ScreenPlayer, board: object) => {
    const { id } = await service.startedGroup({ slug: player.slug });
    await resumeFrom(page, board);
    const { seat, closeHelp } = await sitDown(page, player, id);
    await closeHelp();
    await page.unroute('**/attempts/start');
    return async (name: RegExp | string, dx: number, dy: number) => {
      const { x, y } = await centreOf(page.getByRole('button', { name }));
      await seat.finger.drag({ x, y }, { x: x + dx, y: y + dy });
    };
  };

  // With an empty meter WARP could not start anyway, and `surging: false` would prove nothing.
  const fly = await sit(playerRivuZizi, { ...newNovaRun(0, 1), surgeMeter: SURGE_FULL });
  const { lane } = await watchRun<NovaRushState>(page);
  await fly('Warp surge', -40, 0);
  await fly(/^Shield booster/, 0, -60);
  const flown = await watchRun<NovaRushState>(page);
  // Both swipes steered, one lane to the left and then a jump, while the shield and the surge
  // stayed unused.
  expect(flown).toMatchObject({ lane: lane - 1, onGround: false, shieldCharges: 0, surging: false });

  const run = await sit(playerVavadiRozi, newJungleRun(0, 1));
  await run(/^Shield booster/, 0, -60);
  expect(await watchRun<JungleDashState>(page)).toMatchObject({ onGround: false, shieldCharges: 0 });

  const look = await sit(zirazudUzuder, { ...createInitialState(0, 1), intermission: 600 });
  const { aimYaw } = await playFor(page, 2);
  await look('Throw grenade', 90, 0);
  const looked = await playFor(page, 2);
  // `performance.now` is not stopped in this test, so the turn can vary with the speed of the drag
  // and just a minimum is asked.
  expect(looked.aimYaw).toBeGreaterThan(aimYaw + 0.05);
  expect(looked.grenadeT).toBe(0);
});
