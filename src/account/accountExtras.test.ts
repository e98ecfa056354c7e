import { httpClient } from '@/core/api/httpClient';

import { getGameNight, getPracticeNudge } from './accountExtras';

const { adapter } = httpClient.defaults;
const asked: string[] = [];
let answer: unknown;

beforeAll(() => {
  httpClient.defaults.adapter = async (config) => {
    const { pathname, search } = new URL(config.url ?? '');
    asked.push(pathname + search);
    return { data: answer, status: 200, statusText: 'OK', headers: {}, config };
  };
});
afterAll(() => {
  httpClient.defaults.adapter = adapter;
});

test('an answer without data is an empty record; a refusal keeps its words and its code', async () => {
  answer = { success: true };
  await expect(getGameNight('token', null)).resolves.toMatchObject({ data: {} });
  await expect(getPracticeNudge('token', 'a b', 12)).resolves.toMatchObject({ data: {} });
  answer = { success: false, message: 'Not tonight.', code: 'NIGHT_OFF' };
  await expect(getGameNight('token', 'NGN')).rejects.toEqual({ message: 'Not tonight.', code: 'NIGHT_OFF' });
  answer = { success: false, code: 5 };
  await expect(getPracticeNudge('token', '2048', 0)).rejects.toEqual({ message: 'No comparison available.' });
  expect(asked).toEqual([
    '/v1/game-night',
    '/v1/me/practice-nudge?game_slug=a%20b&score=12',
    '/v1/game-night?currency=NGN',
    '/v1/me/practice-nudge?game_slug=2048&score=0',
  ]);
});
