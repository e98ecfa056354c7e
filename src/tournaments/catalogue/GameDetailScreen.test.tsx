/*
 * Drives the game detail screen with canned replies for its requests. The first test keeps one
 * screen mounted and moves it from game to game by changing the slug; the second starts from a
 * home feed whose games section failed.
 */
import { screen } from '@testing-library/react-native';
import { router } from 'expo-router';

import { renderScreen } from '@/kit/testing/renderScreen';

import { GameDetailScreen } from './GameDetailScreen';

jest.mock('@/play/sound/SoundService', () => ({ SoundService: { preload: jest.fn() } }));

const group = (tournament_name: string, game_slug: string, is_active: boolean) => ({
  group_id: tournament_name,
  group_status: 'STARTED',
  tournament_name,
  game_slug,
  is_active,
});

/**
 * One of the three groups may show for sudoku: 'Over' has the right game but isn't active, and
 * 'Other' is active but belongs to 2048.
 */
const HOME = {
  games: [
    { _id: '1', slug: 'sudoku', name: 'Sudoku', placement: 'featured' },
    { _id: '2', slug: 'rivu-zizi', name: 'Rivu Zizi' },
  ],
  my_active_groups: [group('Mine', 'sudoku', true), group('Over', 'sudoku', false), group('Other', '2048', true)],
};

// The blanks around the first slug are part of the test: the game must be found all the same.
test('opened before Home it loads the feed, and never shows the rules of the game before', async () => {
  const app = await renderScreen(<GameDetailScreen />, {
    params: { slug: ' sudoku ' },
    routes: {
      'GET /v1/home': HOME,
      'GET /v1/app/content/game-how-to-play-sudoku': { body: { title: 'New rules', steps: ['Fill it in.'] } },
      'GET /v1/app/content/game-how-to-play-rivu-zizi': { body: { title: 'Broken', steps: 'not a list' } },
    },
  });
  await app.pass();
  expect(screen.getByText('New rules')).toBeOnTheScreen();
  expect(screen.getAllByText(/^(Mine|Over|Other)$/).map(({ props }) => props.children)).toEqual(['Mine']);

  // The reply for this game has a string for `steps`, so it fails the schema check and the
  // built-in rules must show instead.
  await app.after(() => router.setParams({ slug: 'rivu-zizi' }));
  for (const text of ['How to play Rivu Zizi', 'Nova', 'Magnet: pulls stardust in for 6 s', 'In the Game Lab']) {
    expect(screen.getByText(text)).toBeOnTheScreen();
  }
  expect(screen.queryByText('Your live tournaments')).toBeNull();

  // This feed did load and has no such game, so here the screen may say that it is missing.
  await app.after(() => router.setParams({ slug: 'chess' }));
  expect(screen.getByText("We couldn't find that game.")).toBeOnTheScreen();
});

test('a feed that came without its games is no proof that a game is gone, and is asked for again on the next visit', async () => {
  const app = await renderScreen(<GameDetailScreen />, {
    params: { slug: 'sudoku' },
    routes: { 'GET /v1/home': { games: [], failed_sections: ['games'] } },
  });
  expect(screen.getByText("Couldn't load the games.")).toBeOnTheScreen();
  // Blur and focus stand for leaving the screen and coming back, now with a full feed to fetch.
  app.service.routes['GET /v1/home'] = HOME;
  await app.blur();
  await app.focus();
  expect(screen.getByText('Play practice')).toBeOnTheScreen();
});
