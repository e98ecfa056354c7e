import { randomPlayer as game2048 } from '@/games/2048/randomPlayer';
import { randomPlayer as vidurUzazo } from '@/games/vidur-uzazo/randomPlayer';
import { type RandomPlayer, randomRun } from '@/games/seeded/randomRun';
import { replayRun } from '@/games/seeded/replayRun';
import type { ReplayLog } from '@/play/attempt/replayLog';

/** One row for each game's rules: `npm run bench` prints `game` and what `run` answers. A new game is one more line. */
export type EngineBench = { readonly game: string; readonly run: () => string };

export const engines: readonly EngineBench[] = [engine(game2048), engine(vidurUzazo)];

const ROUND = { ticks: 300 * 120, moves: 700 };

/** Speed, the slowest deal of 200 boards, and the replay of as much play as a whole round of 300 s holds. */
function engine<State>(player: RandomPlayer<State>): EngineBench {
  return { game: player.game, run: () => measure(player) };
}

function measure<State>(player: RandomPlayer<State>): string {
  const { rules } = player;
  let slowestDeal = 0;
  for (let seed = 1; seed <= 200; seed += 1) slowestDeal = Math.max(slowestDeal, timed(() => rules.create(seed)));

  // A player by chance often loses early: several runs make one round.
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
