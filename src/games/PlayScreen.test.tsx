/*
 * Runs the real play screen, lobby launch and router together to check who gets into a prize game.
 * The registry is mocked, so each slug opens one fake game that notes its group when it mounts.
 * `after` performs a step, lets the navigation finish and returns the path followed by the groups
 * opened. The steps build on each other's history, so they can't be reordered.
 */
import 'react-native-gesture-handler/jestSetup';
import { act } from '@testing-library/react-native';
import { router, Stack, useLocalSearchParams } from 'expo-router';
import { Drawer } from 'expo-router/drawer';
import { renderRouter } from 'expo-router/testing-library';
import { useEffect } from 'react';
import { PaperProvider } from 'react-native-paper';

import { darkTheme } from '@/kit/theme/themes';
import { exitGameToOrigin } from '@/play/room/launchOrigin';
import { useLaunchGame } from '@/tournaments/launch/useLaunchGame';

import { PlayScreen } from './PlayScreen';

/**
 * The name has to start with "mock": Jest lifts `jest.mock` above the imports and lets its factory
 * use outside variables only with that prefix.
 */
const mockGame = jest.fn();
jest.mock('./registry', () => ({ getGameEntry: () => ({ Component: mockGame }) }));

const page = () => null;
const stack = () => <Stack />;

/**
 * A link without `groupId` gives null, which the play screen takes as practice.
 */
function Play() {
  const { slug = '', groupId = null } = useLocalSearchParams<Record<string, string>>();
  return <PlayScreen attemptNumber={1} attemptsTotal={3} competitionEndsAt={null} groupId={groupId} slug={slug} />;
}

test('a prize game opens only for the player who launched it; any other way in leads to its lobby', async () => {
  jest.useFakeTimers();
  const opened: (string | null)[] = [];
  mockGame.mockImplementation(function Game({ groupId }: { readonly groupId: string | null }) {
    // It runs at each mount, so a game that closes and opens again is noted twice. `void` drops
    // the number that `push` returns, because an effect may return only a cleanup function.
    useEffect(() => void opened.push(groupId), [groupId]);
    return null;
  });
  // `useLaunchGame` is a hook and must run inside a component, so the lobby hands its result out
  // through this variable; `page` merely fills it until then.
  let launch: ReturnType<typeof useLaunchGame> = page;
  const app = renderRouter(
    {
      _layout: () => <PaperProvider theme={darkTheme}>{stack()}</PaperProvider>,
      '+not-found': page,
      '(in)/_layout': () => <Drawer />,
      '(in)/user/_layout': stack,
      '(in)/user/home': page,
      '(in)/user/tournaments/group/[groupId]': function Lobby() {
        launch = useLaunchGame();
        return null;
      },
      '(in)/play/_layout': stack,
      '(in)/play/index': Play,
    },
    { initialUrl: '/user/tournaments/group/g1' },
  );
  /** Where a step leads, and the groups whose game it opens; null for practice. */
  const after = async (step: () => void) => {
    await act(async () => step());
    await act(() => jest.advanceTimersByTimeAsync(1000));
    // `splice(0)` also empties the list, so each step reports only the games that it opened
    // itself.
    return [app.getPathname(), ...opened.splice(0)];
  };
  const follow = (link: string) => () => router.push(link);
  const LOBBY = '/user/tournaments/group/g1';
  const LINK = '/user/..\\play?slug=2048&groupId=g1';

  expect(await after(follow(LINK))).toEqual([LOBBY]);
  expect(await after(() => launch('2048', { groupId: 'g1' }))).toEqual(['/play', 'g1']);
  expect(await after(follow('/lost'))).toEqual(['/lost']);
  // `/lost` took the focus and unmounted the game. Coming back mounts it again without a new
  // launch, because the visit still holds.
  expect(await after(() => router.back())).toEqual(['/play', 'g1']);

  expect(await after(follow(LINK))).toEqual([LOBBY]);
  expect(await after(() => launch('2048', { groupId: 'g1' }))).toEqual(['/play', 'g1']);
  expect(await after(() => router.back())).toEqual([LOBBY]);
  // Back has ended the visit, so the link that names the same game leads to the lobby again.
  expect(await after(follow(LINK))).toEqual([LOBBY]);

  expect(await after(() => launch('2048', { groupId: 'g2' }))).toEqual(['/play', 'g2']);
  // The game of g2 was launched from the lobby of g1, and the exit returns to that origin, not to
  // g2's own lobby.
  expect(await after(exitGameToOrigin)).toEqual([LOBBY]);
  expect(await after(follow('/play?slug=sudoku&groupId=g1'))).toEqual([LOBBY]);
  expect(await after(follow('/play?slug=2048'))).toEqual(['/play', null]);
});
