/*
 * Two tests run a minimal game under the real room, guide and overlay code: one lets the time run
 * out while help is open, the other counts the Back presses it takes to leave. `Game` joins the
 * three parts and offers two pressable texts, one for the end of the clock and one for help. Time
 * moves through `app.pass`, so the order of passes and presses decides what each step sees.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { setClock } from '@/core/device/clock';
import { sleep } from '@/core/time/sleep';
import { fakeBackButton } from '@/kit/testing/fakeBackButton';
import { renderScreen } from '@/kit/testing/renderScreen';
import type { RoomGame } from '@/play/attempt/roomTypes';
import { useGameRoom, useRoomParts } from '@/play/attempt/useGameRoom';
import { useGameGuide } from '@/play/progress/useGameGuide';
import { GameShell } from '@/play/room/GameShell';

import { GameOverlays } from './GameOverlays';

jest.mock('@/platform/network', () => ({ isOnline: () => true, subscribeNetwork: () => () => undefined }));

type Board = { readonly score: number; readonly best: number };

/**
 * `overReason` returns null for every state, so the board never ends the run by itself; in the
 * first test only the clock does.
 */
const GAME: RoomGame<Board> = {
  slug: 'test',
  engine: 1,
  createInitialState: (best) => ({ score: 0, best }),
  canResume: (state): state is Board => typeof state === 'object',
  actions: {},
  overReason: () => null,
  level: () => 1,
};
/**
 * The deadline is worked out when the module loads and lies ten minutes ahead, well beyond the few
 * seconds that the test passes.
 */
const START = {
  attempt_id: 'a1',
  attempt_number: 1,
  deadline_at: new Date(Date.now() + 600_000).toISOString(),
  attempt_duration_seconds: 300,
  resumed: false,
};
const CARDS = [{ icon: 'target', title: 'How to aim', body: '' }] as const;

/**
 * Without a `groupId` the run is practice. Pressing "The clock" calls the same handler that a real
 * countdown calls at zero, so no test has to wait for it.
 */
function Game({ groupId }: { readonly groupId?: string }) {
  const room = useGameRoom(GAME, { groupId });
  const guide = useGameGuide({
    storageKey: 'test',
    level: 0,
    ready: room.isPlaying,
    guideForLevel: () => CARDS,
    bandForLevel: () => 0,
  });
  // The room and the guide are separate hooks, so the room learns here that help is open.
  useRoomParts(room, { isHelpOpen: guide.tour !== null });
  return (
    <>
      <Text onPress={room.hud.onAttemptElapsed}>The clock</Text>
      <Text onPress={guide.open}>Help</Text>
      <GameOverlays accent="#FFF" guide={guide} hint={['Tap', 'Space']} level={0} room={room} />
    </>
  );
}

test('a help card that is open when the time runs out closes', async () => {
  const app = await renderScreen(<Game />);
  // Nothing presses Help in this test: the card has opened by itself once these five seconds are
  // over.
  for (let second = 0; second < 5; second += 1) await app.pass(1000);
  expect(screen.getByText('How to aim')).toBeTruthy();
  await app.after(() => fireEvent.press(screen.getByText('The clock', { includeHiddenElements: true })));
  expect(screen.getByText("Time's up")).toBeTruthy();
  // Hidden elements are included, so a card that is merely covered by the game-over sheet still
  // fails the test.
  expect(screen.queryByText('How to aim', { includeHiddenElements: true })).toBeNull();
});

test("a prize run is left by the phone's second Back, a practice run by the first, and help takes one for itself", async () => {
  setClock(Date.now());
  const back = fakeBackButton();
  const exit = jest.fn();
  const open = async (groupId?: string) => {
    const app = await renderScreen(
      <GameShell music={false} onExit={exit}>
        <Game groupId={groupId} />
      </GameShell>,
      { routes: { 'POST /v1/groups/g1/attempts/start': () => sleep(500).then(() => START) } },
    );
    // Help may be open before the run begins.
    await app.after(() => fireEvent.press(screen.getByText('Help')));
    // The start request answers after 500 ms, so one second is enough for it to arrive while help
    // is still open.
    await app.pass(1000);
    // Help takes this Back. Had it left a prize run as well, the uncleared `exit` call would make
    // the next `press` say 'left' instead of 'asked'.
    await app.after(() => expect(back.press()).toBe(true));
    expect(screen.queryByText('How to aim')).toBeNull();
    /** What one Back does. */
    const press = async () => {
      await app.after(() => expect(back.press()).toBe(true));
      // 'left' stands first, so an exit wins over a notice that is still on screen. With neither,
      // `find` gives undefined, which means that something else took the Back.
      const has = [exit.mock.calls.length > 0 && 'left', screen.queryByText(/Go back again to leave/) && 'asked'];
      exit.mockClear();
      return has.find(Boolean);
    };
    return { ...app, press };
  };
  const practice = await open();
  expect(await practice.press()).toBe('left');
  // The practice screen must go first, or its texts would be found next to those of the prize run.
  practice.unmount();

  const { press, pass, after } = await open('g1');
  // The second of two quick swipes doesn't count, nor does one that comes when the notice has gone.
  expect([await press(), await press()]).toEqual(['asked', 'asked']);
  await pass(4000);
  await after(() => fireEvent.press(screen.getByText('Help')));
  // After four seconds the notice has gone. The first Back closes help and gives undefined; the
  // next has to ask again.
  expect([await press(), await press()]).toEqual([undefined, 'asked']);
  // Straight after 'asked' a Back is too quick to count; 600 ms later it leaves.
  await pass(600);
  expect(await press()).toBe('left');
  setClock(null);
});
