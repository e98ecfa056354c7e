import { screen } from '@testing-library/react-native';
import { router } from 'expo-router';

import { refusal } from '@/core/testing/fakeService';
import { renderScreenHook } from '@/kit/testing/renderScreen';

import { globalPot, holding, offer } from './listFixtures';
import { useListChoices, useTournamentList } from './useTournamentList';

const routes = () => ({
  'GET /v1/tournaments': { tournaments: [offer('quick'), globalPot('pot', { NGN: 1 }, { mode: 'LEADERBOARD' })] },
  'GET /v1/schedule/week': {
    today: '2027-03-01',
    days: [
      { date: '2027-03-01', weekday_name: 'Monday', is_today: true },
      { date: '2027-03-02', weekday_name: 'Tuesday' },
    ],
  },
});

test('a link presets the tab and the chip once for each nonce', async () => {
  const params = { t: '1', filter: 'GLOBAL', format: 'LEADERBOARD' };
  const app = await renderScreenHook(() => useTournamentList(useListChoices()), {
    routes: routes(),
    params,
    actions: [holding('NGN')],
  });
  expect(app.result.current).toMatchObject({ format: 'LEADERBOARD', filter: 'GLOBAL', cards: [{ _id: 'pot' }] });

  await app.after(() => app.result.current.setFormat('GROUP'));
  expect(app.result.current.format).toBe('GROUP');
  await app.after(() => router.setParams({ t: '2' }));
  expect(app.result.current.format).toBe('LEADERBOARD');
});

test('a reminder shows at once, one at a time, and goes again when the service refuses it', async () => {
  const refuseLater = () => new Promise((_, reject) => setTimeout(() => reject(refusal('That day is full.')), 1000));
  const app = await renderScreenHook(() => useTournamentList(useListChoices()), {
    routes: { ...routes(), 'POST /v1/schedule/remind': refuseLater },
  });
  const schedule = () => app.result.current.schedule;

  await app.after(() => schedule().toggleRemind('2027-03-02'));
  await app.after(() => schedule().toggleRemind('2027-03-01'));
  expect([[...schedule().reminded], schedule().busyDate]).toEqual([['2027-03-02'], '2027-03-02']);

  await app.pass(1000);
  expect([[...schedule().reminded], schedule().busyDate]).toEqual([[], null]);
  expect(screen.getByText('That day is full.')).toBeOnTheScreen();
  expect(app.service.sent('POST /v1/schedule/remind')).toHaveLength(1);
});
