/*
 * Renders small components around the real room hook and checks what a player sees: the countdown,
 * the loading veil, the error card and the offer of another attempt. `Game` turns the room's state
 * into one line of text, so a test can read it and tap it. Free play is driven by `wait`, while
 * prize runs get their replies from `routes` and move on with `app.pass`. The network and the art
 * are mocked for all tests.
 */
import { act, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { shallowEqual } from 'react-redux';

import { setClock } from '@/core/device/clock';
import { renderScreen, renderScreenHook } from '@/kit/testing/renderScreen';
import { GameCountdownBase } from '@/play/room/GameCountdownBase';
import { GameErrorBoundary } from '@/play/room/GameErrorBoundary';
import { GameShell } from '@/play/room/GameShell';

import type { RoomGame } from './roomTypes';
import { useBoard, useGameRoom, useRoomParts } from './useGameRoom';

jest.mock('@/platform/network', () => ({ isOnline: () => true, subscribeNetwork: () => () => undefined }));
jest.mock('@/play/art/gameArt', () => ({ gameArtUrls: () => ['https://art.test/tile.webp'] }));
// This promise never settles, so the veil can't count on the art to be lifted.
jest.mock('@/play/art/artReadiness', () => ({ prefetchGameArt: () => new Promise(() => undefined) }));

type Board = { readonly score: number; readonly best: number };

const PRIZE = { groupId: 'g1', attemptNumber: 1 };
/**
 * Taken once when the module loads; the deadlines below are counted from it.
 */
const NOW = Date.now();
const STARTED = {
  attempt_id: 'a1',
  attempt_number: 1,
  deadline_at: new Date(NOW + 600_000).toISOString(),
  attempt_duration_seconds: 300,
  resumed: false,
};

const GAME: RoomGame<Board> = {
  slug: 'test',
  engine: 1,
  createInitialState: (best) => ({ score: 0, best }),
  canResume: (state): state is Board => typeof state === 'object',
  actions: {},
  overReason: () => null,
  level: () => 1,
};

// Keeps a clock set in one test from reaching the next.
afterEach(() => setClock(null));

function Game() {
  const room = useGameRoom(GAME, {});
  useRoomParts(room, {});
  const { isPlaying, hud } = room;
  const score = useBoard(room, (board) => board.score);
  // The text reads, for example, "closed 0 untimed": whether play is open, the score, and whether
  // the attempt has a deadline yet. A tap counts only while `canPlay` allows it, and it builds on
  // the live board, not on the rendered one.
  return (
    <>
      <Text onPress={() => room.canPlay() && room.play({ ...room.live(), score: room.live().score + 1 }, 'tap')}>
        {`${isPlaying ? 'open' : 'closed'} ${score} ${hud.attemptDeadline ? 'timed' : 'untimed'}`}
      </Text>
      <GameCountdownBase {...room.preRoll} hint="Tap to score" />
    </>
  );
}

/** Advances time in small steps, so that timers started by a render begin at the right moment. */
function wait(ms: number): void {
  // Rounds up to whole steps of 10 ms, so `wait(2990)` takes 299 steps.
  for (let waited = 0; waited < ms; waited += 10) act(() => jest.advanceTimersByTime(10));
}

test('play opens when the countdown reaches 0, and the clock starts when its overlay is gone', async () => {
  await renderScreen(<Game />);
  expect(screen.getByText('GET READY')).toBeTruthy();
  wait(2990);
  expect(screen.getByText('1')).toBeTruthy();
  // Tapped 10 ms before play opens. It must not count, which is why the score is still 0 below.
  act(() => screen.getByText(/closed/).props.onPress());
  wait(20);
  expect(screen.getByText('GO!')).toBeTruthy();
  // This tap lands while GO! is still shown, and it does count.
  act(() => screen.getByText('open 0 untimed').props.onPress());
  // Now at 3990 ms, still without a deadline. The next 60 ms pass the 4 s mark, where the overlay
  // goes and the clock starts.
  wait(980);
  expect(screen.getByText('open 1 untimed')).toBeTruthy();
  wait(60);
  expect(screen.getByText('open 1 timed')).toBeTruthy();
  expect(screen.queryByText('GO!')).toBeNull();
});

test('when the art never loads, the veil is gone before play opens', async () => {
  await renderScreen(
    <GameShell music={false} slug="test">
      <Game />
    </GameShell>,
  );
  wait(1900);
  expect(screen.getByLabelText('Loading the game')).toBeTruthy();
  wait(1000);
  // An empty async act lets waiting promises settle and renders what they changed.
  await act(async () => undefined);
  expect(screen.getByText(/closed/)).toBeTruthy();
  expect(screen.queryByLabelText('Loading the game')).toBeNull();
});

test('a crash after the end of a prize run does not start the next attempt', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  // The run is over as soon as the board is checked, so `Run` throws right after the game ends.
  const game = { ...GAME, overReason: () => 'no-moves' };
  function Run() {
    if (useGameRoom(game, PRIZE).endReason) throw new Error('bad sheet');
    return null;
  }
  let starts = 0;
  // The group reports as many used attempts as were started, so a remounted room would find the
  // first one used up.
  const routes = {
    'GET /v1/groups/g1': () => ({ your_membership: { attempts_used: starts } }),
    'POST /v1/groups/g1/attempts/start': () => {
      starts += 1;
      return STARTED;
    },
  };
  const app = await renderScreen(
    <GameErrorBoundary>
      <Run />
    </GameErrorBoundary>,
    { routes },
  );
  // Long enough for a further countdown and start, if the crash caused one.
  await app.pass(10_000);
  expect(starts).toBe(1);
});

test('after a run the next attempt is offered until its game is about to close', async () => {
  const game = { ...GAME, overReason: () => 'no-moves' };
  // One of two attempts remains after this run, so only the closing time can end the offer.
  const launch = { ...PRIZE, attemptsTotal: 2, competitionEndsAt: new Date(NOW + 60_000).toISOString() };
  const routes = {
    'GET /v1/groups/g1': { your_membership: { attempts_used: 0 } },
    'POST /v1/groups/g1/attempts/start': STARTED,
    'POST /v1/groups/g1/attempts/a1/submit': { score: 0, best_score: 0 },
  };
  const app = await renderScreenHook(() => useGameRoom(game, launch).sheet, { routes, now: NOW });
  // At 50 s, with 10 s left, the next attempt is still offered. At 56 s, with 4 s left, it is not.
  await app.pass(50_000);
  expect(app.result.current).toMatchObject({ status: 'submitted', hasMoreAttempts: true });
  await app.pass(6000);
  expect(app.result.current.hasMoreAttempts).toBe(false);
});

const TICKING: RoomGame<Board> = {
  ...GAME,
  slug: 'ticking',
  advance(board, ticks) {
    // Looks at the board before the new ticks are added: the batch that passes 240 still succeeds,
    // and the next one throws.
    if (board.score > 240) throw new Error('bad tick');
    return { state: { ...board, score: board.score + ticks } };
  },
};

function Ticking({ onRender }: { readonly onRender: (seconds: number) => void }) {
  const room = useGameRoom(TICKING, {});
  // The selector makes a new object each time. `shallowEqual` compares its fields, so the
  // component renders again only when the second changes.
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
  // The countdown takes 3 s, so the game has ticked for about 0.1 s by now.
  wait(3100);
  // Emptied in place, because `onRender` goes on pushing to this same array.
  rendered.length = 0;
  // After about 1.6 s of play the score is near 192. The seconds changed once, from 0 to 1,
  // despite all the ticks.
  wait(1500);
  expect(rendered).toEqual([1]);
  // At about 2.2 s the score would be near 264, so a tick has thrown on the way.
  wait(600);
  expect(screen.getByRole('button', { name: /again|retry/i })).toBeTruthy();
});
