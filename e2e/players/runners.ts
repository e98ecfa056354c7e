import * as nova from '../../src/games/rivu-zizi/engine';
import * as jungle from '../../src/games/vavadi-rozi/engine';
import * as temple from '../../src/games/zevova-duvi/engine';
import type { ScreenPlayer } from '../support/screenPlayer';
import { watchRun } from '../support/watchRun';

type Run = { readonly tickCount: number; readonly isOver: boolean };
/** A swipe on the screen, or several, and what that does to the run. */
type Move<State> = readonly [dx: number, dy: number, apply: (state: State) => State, times?: number];

const TICKS = { lookAhead: 170, calm: 48, afterDanger: 24, searchStep: 3, lateness: 5 } as const;
const SWIPE_FROM = { x: 195, y: 300 };

/** A player who sees what comes, by asking the engine, and swipes in the middle of the time that saves the run. */
function runner<State extends Run>(
  slug: string,
  advance: (state: State, ticks: number) => { readonly state: State },
  moves: readonly Move<State>[],
): ScreenPlayer {
  function escapeFrom(now: State) {
    const end = advance(now, TICKS.lookAhead).state;
    let best: { move: Move<State>; tick: number; length: number } | undefined;
    for (const move of end.isOver ? moves : []) {
      let length = 0;
      for (let state = now; !state.isOver; state = advance(state, TICKS.searchStep).state) {
        const saves = !advance(move[2](state), end.tickCount - state.tickCount + TICKS.afterDanger).state.isOver;
        length = saves ? length + TICKS.searchStep : 0;
        if (length > (best?.length ?? 0)) best = { move, length, tick: state.tickCount - length / 2 - TICKS.lateness };
      }
    }
    return best;
  }

  return {
    slug,
    async turn({ page, finger, turns }) {
      const now = await watchRun<State>(page);
      const escape = escapeFrom(now);
      const then = await watchRun(page, Math.max(now.tickCount + 1, escape?.tick ?? now.tickCount + TICKS.calm));
      // A resumed run stands still at first.
      if (escape && then.tickCount < escape.tick) return;
      // A run may ask for nothing in its first seconds; a slide is safe then, and puts a move into the log.
      const move = escape?.move ?? (turns === 0 ? moves.find(([, down]) => down > 0) : undefined);
      if (!move) return;
      const [dx, dy, , times = 1] = move;
      const to = { x: SWIPE_FROM.x + dx, y: SWIPE_FROM.y + dy };
      for (let swipe = 0; swipe < times; swipe += 1) {
        // Sent together: a busy machine must not turn the swipe into a long press.
        await Promise.all([finger.press(SWIPE_FROM), finger.moveTo(to, 0, 1000), finger.lift()]);
      }
    },
  };
}

export const playerVavadiRozi: ScreenPlayer = {
  ...runner('vavadi-rozi', jungle.advance, [
    [0, -60, jungle.jump],
    [0, 60, (state) => jungle.setDuck(jungle.setDuck(state, true), false)],
  ]),
  viewport: { width: 844, height: 390 },
};

export const playerRivuZizi = runner('rivu-zizi', nova.advance, [
  [0, -60, nova.jump],
  [0, 60, nova.slide],
  [-50, 0, (state) => nova.moveLane(state, -1)],
  [50, 0, (state) => nova.moveLane(state, 1)],
]);

export const playerZevovaDuvi = runner('zevova-duvi', temple.advance, [
  [0, -60, temple.jump],
  [0, 60, temple.slide],
  [-50, 0, (state) => temple.swipe(state, -1)],
  [50, 0, (state) => temple.swipe(state, 1)],
  [-50, 0, (state) => temple.swipe(temple.swipe(state, -1), -1), 2],
  [50, 0, (state) => temple.swipe(temple.swipe(state, 1), 1), 2],
]);
