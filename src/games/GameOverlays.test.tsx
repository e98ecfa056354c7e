import { fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { renderScreen } from '@/kit/testing/renderScreen';
import type { RoomGame } from '@/play/attempt/roomTypes';
import { useGameRoom, useRoomParts } from '@/play/attempt/useGameRoom';
import { useGameGuide } from '@/play/progress/useGameGuide';

import { GameOverlays } from './GameOverlays';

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
const CARDS = [{ icon: 'target', title: 'How to aim', body: '' }] as const;

function Game() {
  const room = useGameRoom(GAME, {});
  const guide = useGameGuide({
    storageKey: 'test',
    level: 0,
    ready: room.isPlaying,
    guideForLevel: () => CARDS,
    bandForLevel: () => 0,
  });
  useRoomParts(room, { isHelpOpen: guide.tour !== null });
  return (
    <>
      <Text onPress={room.hud.onAttemptElapsed}>The clock</Text>
      <GameOverlays accent="#FFF" guide={guide} hint={['Tap', 'Space']} level={0} room={room} />
    </>
  );
}

test('a help card that is open when the time runs out closes', async () => {
  const app = await renderScreen(<Game />);
  for (let second = 0; second < 5; second += 1) await app.pass(1000);
  expect(screen.getByText('How to aim')).toBeTruthy();
  await app.after(() => fireEvent.press(screen.getByText('The clock', { includeHiddenElements: true })));
  expect(screen.getByText("Time's up")).toBeTruthy();
  expect(screen.queryByText('How to aim', { includeHiddenElements: true })).toBeNull();
});
