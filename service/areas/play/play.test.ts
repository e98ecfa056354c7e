/*
 * Plays attempts against a started service over its API and moves the service's clock instead of
 * waiting. The tests share one service, which is reset before each of them, and one signed-in
 * player whose `authorization` the helpers send. Runs come from a random player on the seed that
 * the start answer gives, so their logs replay on the service's board.
 */
import { randomPlayer } from '@/games/2048/randomPlayer';
import { randomRun } from '@/games/seeded/randomRun';

import { startService, type TestClient } from '../../testing/client';

let service: TestClient;
let authorization: string;
beforeAll(async () => {
  service = await startService();
});
beforeEach(async () => {
  await service.control('POST', '/reset');
  ({ authorization } = await service.session());
});
afterAll(() => service.close());

const GROUP = '/v1/groups/group-2048';
/**
 * Reads `authorization` at the time of the call, so a later sign-in takes effect without a new
 * helper.
 */
const call = (method: string, path: string, body?: unknown) =>
  service.api(method, GROUP + path, body, { authorization });
const forward = (seconds: number) => service.control('POST', '/clock', { forward_seconds: seconds });
const start = async () => {
  const answer = await call('POST', '/attempts/start', { engine: 1 });
  return { answer, path: `/attempts/${answer.text('data.attempt_id')}`, seed: Number(answer.at('data.board_seed')) };
};

test('a score counts when its log gives it, once, and ranks the player when the game ends', async () => {
  const { path, seed } = await start();
  const { state, log } = randomRun(randomPlayer, seed, 400);
  const submit = (body: object) => call('POST', `${path}/submit`, body);
  expect((await submit({ score: state.score, replay: log })).at('data')).toEqual({
    score: state.score,
    checked: true,
    best_score: state.score,
  });
  // A higher score without a log still gets the first verdict back.
  expect((await submit({ score: state.score + 500 })).at('data.score')).toBe(state.score);

  const second = await start();
  // A cut log can't bear the score out, so it counts as unchecked, yet it becomes the best score.
  const unchecked = await call('POST', `${second.path}/submit`, { score: 90_000, replay: { ...log, truncated: true } });
  expect(unchecked.at('data')).toEqual({ score: 90_000, checked: false, best_score: 90_000 });

  // Two hours take the group past its end, so that it is settled and the prize is paid.
  await forward(2 * 3600);
  const { authorization: later } = await service.session();
  const settled = await service.api('GET', GROUP, undefined, { authorization: later });
  const me = settled.text('data.your_membership.user_id');
  expect(settled.at('data')).toMatchObject({
    group: { status: 'SETTLED' },
    winners: [{ user_id: me, rank: 1, amount: 184_800 }, { rank: 2 }],
  });
  const wallets = await service.api('GET', '/v1/user/wallets', undefined, { authorization: later });
  // The first prize is added to the balance: 1,250,000 + 184,800 = 1,434,800.
  expect(wallets.at('data.wallets.0.balance')).toBe(1_250_000 + 184_800);
});

test('a score that its log does not give is refused for good', async () => {
  const { path, seed } = await start();
  const { state, log } = randomRun(randomPlayer, seed, 100);
  const raised = { score: state.score + 4, replay: log };
  const other = randomRun(randomPlayer, seed + 1, 100);
  // The first body claims 4 points more than its log gives. The second is honest, but gets the
  // same refusal because the verdict is already stored.
  for (const body of [raised, { score: state.score, replay: log }]) {
    expect((await call('POST', `${path}/submit`, body)).text('message')).toContain('exceeds the maximum');
  }
  const next = await start();
  expect(next.answer.at('data.resumed')).toBe(false);
  // This log was played on the next seed, so it can't vouch for a score on this board.
  expect((await call('POST', `${next.path}/submit`, { score: other.state.score, replay: other.log })).status).toBe(422);
});

test('starting again goes on with the saved state; a wrong version names the current one', async () => {
  const { path } = await start();
  const save = (expected_version: number) =>
    call('PATCH', `${path}/state`, { game_state: { moves: expected_version }, expected_version });
  expect((await save(0)).at('data.game_state_version')).toBe(1);
  // The version is 1 after the first save, so expecting 0 again is out of date.
  expect(await save(0)).toMatchObject({ status: 409, body: { game_state_version: 1 } });
  // Starting again returns the same attempt with its saved state, and the number stays 1 because
  // no second attempt was used.
  expect((await start()).answer.at('data')).toMatchObject({
    resumed: true,
    game_state: { moves: 0 },
    game_state_version: 1,
    attempt_number: 1,
  });

  const other = await service.session('kofi@brevanto.test');
  // The path names the first player's attempt, but the sign-in is the other player's.
  const theft = await service.api('POST', `${GROUP}${path}/submit`, { score: 1 }, other);
  expect([theft.status, theft.text('message')]).toEqual([403, expect.stringContaining('does not belong')]);
});

test('pauses add the time really used, a minute in all, and none near the end', async () => {
  const { answer, path } = await start();
  const deadline = Date.parse(answer.text('data.deadline_at'));
  // How far a deadline has moved from the first one, in whole seconds.
  const moved = (text: string) => Math.round((Date.parse(text) - deadline) / 1000);
  const pause = async () => (await call('POST', `${path}/pause`, {})).at('data');
  const resume = async () => moved((await call('POST', `${path}/resume`, {})).text('data.deadline_at'));

  expect(await pause()).toMatchObject({
    paused: true,
    hold_ms: 60_000,
    deadline_at: new Date(deadline + 60_000).toISOString(),
  });
  // The first pause uses 20 of the 60 seconds. The second could use 40, so after 90 seconds only
  // 40 are added and the deadline stands at 20 + 40 = 60.
  await forward(20);
  expect(await resume()).toBe(20);
  await pause();
  await forward(90);
  expect(await resume()).toBe(60);
  expect(await pause()).toMatchObject({ paused: false, reason: 'no_pause_left' });

  await service.control('POST', '/reset');
  // So late in the game, a full minute's pause would take the attempt's deadline past the group's.
  await forward(52 * 60);
  ({ authorization } = await service.session());
  const late = await start();
  expect((await call('POST', `${late.path}/pause`, {})).at('data')).toMatchObject({
    paused: false,
    reason: 'competition_closing',
  });
});
