import type { Page } from '@playwright/test';

import {
  applyMove,
  createInitialState,
  type Direction,
  DIRECTIONS,
  type Game2048State,
} from '../src/games/2048/engine';
import { button } from './support/find';
import { expect, test } from './support/journey';
import type { ServiceControl } from './support/serviceControl';
import { PASSWORD, typeLogin } from './support/signInSteps';
import { startSignedIn } from './support/startSignedIn';
import { fingerOn, type Point } from './support/touch';

const GROUP = '/v1/groups/group-2048';
const READER = 'journey-reader';
const KEYS = { up: 'ArrowUp', down: 's', left: 'a', right: 'ArrowRight' } as const;

test('a run by keyboard ends with its score ranked in the group', async ({ page, service }) => {
  await startSignedIn(page, service);
  const run = await openRun(page);
  await press(page, run.moves);
  await expect(page.getByText('No moves left')).toBeVisible();
  await expect(page.getByText('Score recorded')).toBeVisible();
  await expect(page.getByText(run.score.toLocaleString()).first()).toBeVisible();
  expect(await bestInGroup(service)).toBe(run.score);
});

test('a run that was killed goes on where it was saved, and the service accepts its score', async ({
  page,
  context,
  service,
}) => {
  // On a phone whose clock is wrong the run lasts as long as on any other.
  await context.clock.install({ time: Date.now() + 6 * 60_000 });
  await startSignedIn(page, service);
  const run = await openRun(page);
  const middle = Math.floor(run.moves.length / 2);
  await press(page, run.moves.slice(0, middle));
  await expect.poll(async () => (await savedBoards(service)).at(-1)?.moveCount ?? 0).toBeGreaterThan(0);
  // The phone stores at once what the service has answered, but a page that closes in that moment doesn't.
  await page.waitForTimeout(500);
  await press(page, run.moves.slice(middle, middle + 3));
  await page.close();

  const again = await context.newPage();
  const before = (await savedBoards(service)).length;
  await openRun(again);
  // The board that came back is saved at once and tells which of the last moves were lost.
  await expect.poll(async () => (await savedBoards(service)).length).toBeGreaterThan(before);
  const { moveCount = 0 } = (await savedBoards(service)).at(-1) ?? {};
  expect(moveCount).toBeGreaterThan(0);
  await press(again, run.moves.slice(moveCount));
  await expect(again.getByText('Score recorded')).toBeVisible();
  expect(await bestInGroup(service)).toBe(run.score);
  // A whole log: the service has replayed it.
  const [submit] = await service.requests(`${GROUP}/attempts/*/submit`);
  expect(submit?.body).toMatchObject({
    score: run.score,
    end_reason: 'no_moves',
    replay: { events: expect.any(Array) },
  });
  expect(submit?.body).not.toHaveProperty('replay.truncated', true);
});

test('a score that was unsent when its player signed out arrives once they are back, although another one was here', async ({
  page,
  context,
  service,
}) => {
  await startSignedIn(page, service);
  const run = await openRun(page);
  await press(page, run.moves.slice(0, -1));
  await context.setOffline(true);
  await press(page, run.moves.slice(-1));
  await button(page, 'Back to lobby').click({ timeout: 20_000 });
  await signOut(page);
  await context.setOffline(false);

  await typeLogin(page, 'kofi@brevanto.test', PASSWORD);
  await signOut(page);
  expect(await service.requests(`${GROUP}/attempts/*/submit`)).toEqual([]);
  await typeLogin(page, 'ada@brevanto.test', PASSWORD);
  await expect.poll(() => bestInGroup(service)).toBe(run.score);
});

test('a swipe that the system takes away is no move', async ({ page, service }) => {
  await startSignedIn(page, service);
  const [first = 'up'] = (await openRun(page)).moves;
  const finger = await fingerOn(page);
  const from = { x: 195, y: 460 };
  for (const direction of DIRECTIONS) {
    await finger.press(from);
    await finger.moveTo(swipeEnd(from, direction));
    await finger.cancel();
  }
  await finger.drag(from, swipeEnd(from, first));
  await expect.poll(async () => (await savedBoards(service)).at(-1)?.moveCount).toBe(1);
});

test('when two thumbs take turns and one lands before the other lifts, each swipe is a move', async ({
  page,
  service,
}) => {
  await startSignedIn(page, service);
  const moves = (await openRun(page)).moves.slice(0, 6);
  await expect(page.getByTestId('double-tap-shield')).toHaveCount(0);
  const finger = await fingerOn(page);
  for (const [turn, move] of moves.entries()) {
    const thumb = turn % 2;
    const from = { x: 120 + 150 * thumb, y: 460 };
    await finger.press(from, thumb);
    if (turn > 0) await finger.lift(1 - thumb);
    await finger.moveTo(swipeEnd(from, move), thumb);
  }
  await finger.lift((moves.length - 1) % 2);
  await expect.poll(async () => (await savedBoards(service)).at(-1)?.moveCount).toBe(moves.length);
});

test('in practice a new game is asked about first, and the question covers the whole game', async ({
  page,
  service,
}) => {
  await startSignedIn(page, service);
  await page.goto('/play?slug=2048');
  await page.getByText('Skip').click();
  const ask = page.getByRole('button', { name: 'Start a new practice game' });
  await ask.click();
  const atClock = { position: { x: 4, y: 4 }, trial: true, timeout: 1000 };
  await expect(page.getByRole('timer').click(atClock)).rejects.toThrow(/intercepts pointer events/);
  await page.getByRole('button', { name: 'Keep playing this board' }).click();
  await page.getByRole('timer').click(atClock);
  await ask.click();
  await page.getByRole('button', { name: 'Clear the board and start a new practice game' }).click();
  await expect(page.getByText('GET READY')).toBeVisible();
});

/** Opens the group's game, waits until it can be played, and finds the shortest run on its board. */
async function openRun(page: Page) {
  const started = page.waitForResponse(
    (answer) => answer.url().endsWith('/attempts/start') && answer.request().method() === 'POST',
  );
  await page.goto('/play?slug=2048&groupId=group-2048&attemptsTotal=3');
  const { data } = (await (await started).json()) as { data: { board_seed: number } };
  const run = shortestRun(createInitialState(0, data.board_seed));
  await page.getByText('Skip').click();
  return run;
}

function swipeEnd({ x, y }: Point, direction: Direction): Point {
  const [dx, dy] = { up: [0, -90], down: [0, 90], left: [-90, 0], right: [90, 0] }[direction] as [number, number];
  return { x: x + dx, y: y + dy };
}

async function press(page: Page, moves: readonly Direction[]): Promise<void> {
  for (const direction of moves) await page.keyboard.press(KEYS[direction]);
}

/** The fullest boards lead to the end first. */
function shortestRun(start: Game2048State): { moves: readonly Direction[]; score: number } {
  let boards = [{ state: start, moves: [] as readonly Direction[] }];
  for (;;) {
    const next = boards.flatMap(({ state, moves }) =>
      DIRECTIONS.flatMap((direction) => {
        const result = applyMove(state, direction);
        return result.moved ? [{ state: result.state, moves: [...moves, direction] }] : [];
      }),
    );
    const over = next.find(({ state }) => state.isOver);
    if (over) return { moves: over.moves, score: over.state.score };
    boards = next
      .sort((a, b) => b.state.tiles.length - a.state.tiles.length || a.state.score - b.state.score)
      .slice(0, 60);
  }
}

async function savedBoards(service: ServiceControl): Promise<Game2048State[]> {
  const saves = await service.requests(`${GROUP}/attempts/*/state`);
  return saves.map(({ body }) => (body as { game_state: Game2048State }).game_state);
}

async function bestInGroup(service: ServiceControl): Promise<number | undefined> {
  const { access_token, user } = await service.session(READER);
  const headers = { authorization: `Bearer ${access_token}`, 'x-api-key': 'Bearer journey', device_id: READER };
  const answer = await fetch(`${service.origin}${GROUP}`, { headers });
  const { data } = (await answer.json()) as { data: { members: { user_id: string; best_score: number }[] } };
  return data.members.find((member) => member.user_id === user.id)?.best_score;
}

async function signOut(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Home' }).click();
  await button(page, 'Menu').last().click();
  await button(page, 'Sign Out').click();
}
