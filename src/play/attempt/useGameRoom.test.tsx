import { act, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { PaperProvider } from 'react-native-paper';
import { Provider } from 'react-redux';

import { darkTheme } from '@/kit/theme/themes';
import { makeStore } from '@/store/makeStore';

import { GameCountdownBase } from './GameCountdownBase';
import type { RoomGame } from './roomTypes';
import { useBoard, useGameRoom, useRoomParts } from './useGameRoom';

jest.mock('@/platform/network', () => ({ isOnline: () => true, subscribeNetwork: () => () => undefined }));

type Board = { readonly score: number; readonly best: number };

const GAME: RoomGame<Board> = {
  slug: 'test',
  engine: 1,
  createInitialState: (best) => ({ score: 0, best }),
  canResume: (state): state is Board => typeof state === 'object',
  actions: {},
  overReason: () => null,
  level: () => 1,
};

function Game() {
  const room = useGameRoom(GAME, {});
  useRoomParts(room, {});
  const { isPlaying, hud } = room;
  const score = useBoard(room, (board) => board.score);
  return (
    <>
      <Text onPress={() => room.canPlay() && room.play({ ...room.live(), score: room.live().score + 1 }, 'tap')}>
        {`${isPlaying ? 'open' : 'closed'} ${score} ${hud.attemptDeadline ? 'timed' : 'untimed'}`}
      </Text>
      <GameCountdownBase {...room.preRoll} hint="Tap to score" />
    </>
  );
}

test('the count opens play, and the clock starts when the board lies free', () => {
  jest.useFakeTimers();
  const store = makeStore();
  renderRouter({
    index: () => (
      <Provider store={store}>
        <PaperProvider theme={darkTheme}>
          <Game />
        </PaperProvider>
      </Provider>
    ),
  });
  // In small steps, as frames do: what a drawing starts begins when it is drawn.
  const wait = (ms: number) => {
    for (let waited = 0; waited < ms; waited += 10) act(() => jest.advanceTimersByTime(10));
  };
  expect(screen.getByText('GET READY')).toBeTruthy();
  wait(2990);
  expect(screen.getByText('1')).toBeTruthy();
  act(() => screen.getByText(/closed/).props.onPress());
  wait(20);
  expect(screen.getByText('GO!')).toBeTruthy();
  act(() => screen.getByText('open 0 untimed').props.onPress());
  wait(980);
  expect(screen.getByText('open 1 untimed')).toBeTruthy();
  wait(60);
  expect(screen.getByText('open 1 timed')).toBeTruthy();
  expect(screen.queryByText('GO!')).toBeNull();
});
