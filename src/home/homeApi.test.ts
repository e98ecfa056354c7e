/*
 * Checks what the leaderboard and wins requests make of incomplete answers: which gaps are filled
 * in and which fail the load.
 */
import { FETCH_HOME_ERROR } from '@/core/constants';
import { fakeService } from '@/core/testing/fakeService';

import { homeApi } from './homeApi';

test('the leaderboard needs both of its lists, and covers a week unless it says otherwise', async () => {
  const service = fakeService({ 'GET /v1/leaderboard/global': { top_scorers: [], top_winners: [] } });
  expect((await homeApi.fetchGlobalLeaderboard('token')).data.window_days).toBe(7);

  // Mutes one warning, for the answer without top_winners that is refused below.
  jest.spyOn(console, 'warn').mockImplementationOnce(() => {});
  service.routes['GET /v1/leaderboard/global'] = { top_scorers: [] };
  await expect(homeApi.fetchGlobalLeaderboard('token')).rejects.toMatchObject({ message: FETCH_HOME_ERROR });
});

test('a page of wins that names no page or window is the one that was asked for', async () => {
  const service = fakeService({ 'GET /v1/wins': { wins: [] } });
  const { data } = await homeApi.fetchGlobalWins('token', 'month', 0);
  // Page 0 has to be sent like any other, though it is falsy.
  expect(service.requests[0]?.query).toEqual({ window: 'month', page: '0' });
  expect(data).toEqual({ wins: [], page: 0, window: 'month', has_more: false });
});
