import { act, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { shallowEqual } from 'react-redux';

import { renderScreen } from '@/kit/testing/renderScreen';
import { GameErrorBoundary } from '@/play/room/GameErrorBoundary';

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

/** In small steps, as frames do: what a render starts begins when it is rendered. */
function wait(ms: number): void {
  for (let waited = 0; waited < ms; waited += 10) act(() => jest.advanceTimersByTime(10));
}

test('the count opens play, and the clock starts when the board lies free', async () => {
  await renderScreen(<Game />);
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

const TICKING: RoomGame<Board> = {
  ...GAME,
  slug: 'ticking',
  advance(board, ticks) {
    if (board.score > 240) throw new Error('bad tick');
    return { state: { ...board, score: board.score + ticks } };
  },
};

function Ticking({ onRender }: { readonly onRender: (seconds: number) => void }) {
  const room = useGameRoom(TICKING, {});
  const { seconds } = useBoard(room, ({ score }) => ({ seconds: Math.floor(score / 120) }), shallowEqual);
  onRender(seconds);
  return null;
}

test('ticks render only what changed, and an exception in one shows the error card', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const rendered: number[] = [];
  await renderScreen(
    <GameErrorBoundary>
      <Ticking onRender={(seconds) => rendered.push(seconds)} />
    </GameErrorBoundary>,
  );
  wait(3100);
  rendered.length = 0;
  wait(1500);
  expect(rendered).toEqual([1]);
  wait(600);
  expect(screen.getByRole('button', { name: /again|retry/i })).toBeTruthy();
});
