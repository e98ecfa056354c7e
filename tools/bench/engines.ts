import { __test as poolRules, createInitialState } from '@/games/duvo-vadod/engine';
import { everyGame } from '@/games/everyGame';
import type { PlayableSlug } from '@/games/registry';
import { type RandomPlayer, randomRun, type RunState } from '@/games/seeded/randomRun';
import { replayRun } from '@/games/seeded/replayRun';
import { generatePuzzle } from '@/games/sudoku/rules/puzzles';
import { __generateLevel } from '@/games/vuriv-izure/engine';
import { __generateBoard } from '@/games/water-sort/engine';
import type { ReplayLog } from '@/play/attempt/replayLog';

/** `npm run bench` prints `game` and what `run` answers. */
export type EngineBench = { readonly game: string; readonly run: () => string };

/** Games whose later boards are the expensive ones deal such a board here. */
const LATE_DEALS: Partial<Record<PlayableSlug, (seed: number) => unknown>> = {
  sudoku: (seed) => generatePuzzle(12, { state: seed }),
  'water-sort': (seed) => __generateBoard(9, seed),
  'vuriv-izure': (seed) => __generateLevel(11, seed),
  'duvo-vadod': (seed) => poolRules.rackLevel(poolRules.cloneState(createInitialState(0, seed)), 20),
};

export const engines: readonly EngineBench[] = Object.values(
  everyGame((player, slug) => ({
    game: slug,
    run: () => measure(player, LATE_DEALS[slug] ?? ((seed) => player.rules.createInitialState(0, seed))),
  })),
);

const ROUND = { ticks: 300 * 120, moves: 700 };

/** Speed, the slowest deal of 200 boards, and the replay of as much play as a whole round of 300 s holds. */
function measure<State extends RunState>(player: RandomPlayer<State>, deal: (seed: number) => unknown): string {
  const { rules } = player;
  let slowestDeal = 0;
  for (let seed = 1; seed <= 200; seed += 1)
    slowestDeal = Math.max(
      slowestDeal,
      timed(() => deal(seed)),
    );

  // A random player often loses early, so several runs are joined to fill one round.
  const unit = rules.advance ? 'ticks' : 'moves';
  const logs: ReplayLog[] = [];
  for (let seed = 1, played = 0; played < ROUND[unit]; seed += 1) {
    const { log } = randomRun(player, seed, ROUND[unit]);
    logs.push(log);
    played += Math.max(1, log.endTick ?? log.events.length);
  }
  const replay = () => logs.forEach((log) => replayRun(log, rules));
  const amount = logs.reduce((sum, log) => sum + (log.endTick ?? log.events.length), 0);
  replay();
  const time = timed(replay);
  const speed = Math.round((amount / time) * 1000).toLocaleString('en');
  const round = (time / amount) * ROUND[unit];
  return `${speed} ${unit} a second, slowest deal ${slowestDeal.toFixed(1)} ms, replay of a round ${round.toFixed(0)} ms`;
}

function timed(work: () => unknown): number {
  const from = performance.now();
  work();
  return performance.now() - from;
}
