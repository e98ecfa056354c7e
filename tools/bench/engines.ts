import { randomPlayer as game2048 } from '@/games/2048/randomPlayer';
import { randomPlayer as duvavEdor } from '@/games/duvav-edor/randomPlayer';
import { __test as duvoVadodRules } from '@/games/duvo-vadod/engine';
import { randomPlayer as duvoVadod } from '@/games/duvo-vadod/randomPlayer';
import { randomPlayer as marble } from '@/games/marble/randomPlayer';
import { randomPlayer as rivuZizi } from '@/games/rivu-zizi/randomPlayer';
import { type RandomPlayer, randomRun, type RunState } from '@/games/seeded/randomRun';
import { replayRun } from '@/games/seeded/replayRun';
import { randomPlayer as sudoku } from '@/games/sudoku/randomPlayer';
import { generatePuzzle } from '@/games/sudoku/rules/puzzles';
import { randomPlayer as vavadiRozi } from '@/games/vavadi-rozi/randomPlayer';
import { randomPlayer as vidurUzazo } from '@/games/vidur-uzazo/randomPlayer';
import { __generateLevel } from '@/games/vuriv-izure/engine';
import { randomPlayer as vurivIzure } from '@/games/vuriv-izure/randomPlayer';
import { __generateBoard } from '@/games/water-sort/engine';
import { randomPlayer as waterSort } from '@/games/water-sort/randomPlayer';
import { randomPlayer as zevovaDuvi } from '@/games/zevova-duvi/randomPlayer';
import { randomPlayer as zirazudUzuder } from '@/games/zirazud-uzuder/randomPlayer';
import type { ReplayLog } from '@/play/attempt/replayLog';

/** One row for each game's rules: `npm run bench` prints `game` and what `run` answers. A new game is one more line. */
export type EngineBench = { readonly game: string; readonly run: () => string };

export const engines: readonly EngineBench[] = [
  engine(game2048),
  engine(vidurUzazo),
  engine(sudoku, (seed) => generatePuzzle(12, { state: seed })),
  engine(waterSort, (seed) => __generateBoard(9, seed)),
  engine(duvavEdor),
  engine(vurivIzure, (seed) => __generateLevel(11, seed)),
  engine(duvoVadod, (seed) =>
    duvoVadodRules.rackLevel(duvoVadodRules.cloneState(duvoVadod.rules.createInitialState(0, seed)), 20),
  ),
  engine(marble),
  engine(vavadiRozi),
  engine(rivuZizi),
  engine(zevovaDuvi),
  engine(zirazudUzuder),
];

const ROUND = { ticks: 300 * 120, moves: 700 };

/**
 * Speed, the slowest deal of 200 boards, and the replay of as much play as a whole round of 300 s holds.
 * `deal` is for games whose later boards are the expensive ones.
 */
function engine<State extends RunState>(
  player: RandomPlayer<State>,
  deal: (seed: number) => unknown = (seed) => player.rules.createInitialState(0, seed),
): EngineBench {
  return { game: player.rules.slug, run: () => measure(player, deal) };
}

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
