/*
 * Exercises AttemptApi through the real HTTP client, with only the axios adapter replaced. The
 * stub stores each request's path, parsed body and authorization header in `sent`, and replies
 * with whatever `answer` holds at that moment. A test therefore sets `answer` before the call and
 * reads `sent` or the settled promise after it. The HTTP status is 200 throughout, so refusals and
 * malformed replies are told apart by the body alone.
 */
import type { InternalAxiosRequestConfig } from 'axios';

import { httpClient } from '@/core/api/httpClient';

import { AttemptApi } from './AttemptApi';

let answer: unknown;
let sent: { url: string | undefined; body: unknown; authorization: unknown };
/**
 * Kept so that `afterAll` can put it back, because `httpClient` is shared.
 */
const { adapter } = httpClient.defaults;

beforeAll(() => {
  httpClient.defaults.adapter = async (config: InternalAxiosRequestConfig) => {
    sent = {
      url: new URL(config.url ?? '').pathname,
      body: JSON.parse(String(config.data)),
      authorization: config.headers.Authorization,
    };
    return { data: answer, status: 200, statusText: 'OK', headers: {}, config };
  };
});
afterAll(() => {
  httpClient.defaults.adapter = adapter;
});

const replay = { v: 1, game: '2048', engine: 1, seed: 7, events: [] } as const;

// The group id 'a/b c' must arrive as `a%2Fb%20c`; unescaped, its slash would add a path segment.
// The bare score shows which values are left out: level 0, an empty end reason and a null replay,
// while a score of 0 is still sent.
test.each([
  ['a start', () => AttemptApi.startAttempt('a/b c', 'token', 4), 'start', { engine: 4 }],
  ['a start without engine', () => AttemptApi.startAttempt('a/b c', 'token'), 'start', {}],
  [
    'a bare score',
    () => AttemptApi.submitScore('a/b c', 'x', 0, 'token', 0, { endReason: '', replay: null }),
    'x/submit',
    { score: 0 },
  ],
  [
    'a full score',
    () => AttemptApi.submitScore('a/b c', 'x', 9, 'token', 2, { endReason: 'time_up', replay }),
    'x/submit',
    { score: 9, max_level: 2, end_reason: 'time_up', replay },
  ],
  [
    'a save',
    () => AttemptApi.saveGameState('a/b c', 'x', { move: 1 }, 'token', 3),
    'x/state',
    { game_state: { move: 1 }, expected_version: 3 },
  ],
])('%s', async (_, call, path, body) => {
  answer = { success: true, data: { attempt_id: 'x', deadline_at: '2026-01-01T00:00:00Z', game_state_version: 4 } };
  await call();
  expect(sent).toEqual({ url: `/v1/groups/a%2Fb%20c/attempts/${path}`, body, authorization: 'Bearer token' });
});

test("a refusal carries the service's message, else the call's fallback text", async () => {
  const start = () => AttemptApi.startAttempt('g', 'token');
  const pause = () => AttemptApi.pauseAttempt('g', 'x', 'token');
  answer = { success: false, errors: { message: 'This game is closed.' } };
  await expect(start()).rejects.toMatchObject({ message: 'This game is closed.' });
  // No data at all, no attempt id, and no deadline: each makes the start fail despite `success:
  // true`.
  for (const data of [undefined, { deadline_at: '2026-01-01T00:00:00Z' }, { attempt_id: 'x' }]) {
    answer = { success: true, data };
    await expect(start()).rejects.toMatchObject({ message: "Couldn't start your attempt. Please try again." });
  }
  // A pause reply without a deadline counts as a failure, not as a refusal.
  answer = { success: true, data: { paused: false } };
  await expect(pause()).rejects.toMatchObject({ message: "Couldn't pause the clock." });
  answer = { success: true, data: { paused: false, deadline_at: '2026-01-01T00:00:00Z' } };
  await expect(pause()).resolves.toEqual({ paused: false, deadline_at: '2026-01-01T00:00:00Z' });
});

// 'many' is not a number, so the score becomes the 90 that was sent, and the null best score then
// takes that same 90.
test('an accepted submit with a malformed reply reports the score that was sent', async () => {
  answer = { success: true, data: { score: 'many', best_score: null } };
  expect((await AttemptApi.submitScore('g', 'x', 90, 'token')).data).toEqual({ score: 90, best_score: 90 });
});
