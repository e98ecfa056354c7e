/*
 * Runs hand-written logs through replayRun with toy rules whose state is a list of strings. Each
 * action and each advance appends one entry, so the final list shows what ran and in which order.
 */
import type { ReplayLog } from '@/play/attempt/replayLog';

import { replayRun } from './replayRun';

/**
 * Returns a new list instead of pushing, and joins op and arguments: c with -1 and 2 leaves 'c -1
 * 2'.
 */
const noted = (op: string) => (state: string[], args: readonly number[]) => [...state, [op, ...args].join(' ')];
const rules = {
  createInitialState: (_: number, seed?: number) => [`seed ${seed}`],
  actions: { a: noted('a'), b: noted('b'), c: noted('c'), d: noted('d'), x: noted('x') },
};
const ticked = { ...rules, advance: (state: string[], ticks: number) => ({ state: [...state, `+${ticks}`] }) };

function replay(log: Record<string, unknown>, game = ticked): string[] {
  return replayRun(log as unknown as ReplayLog, game);
}

test('runs all actions of a stamp, then the ticks up to the next, at last to the end', () => {
  const events = [
    [0, 'a', 1],
    [5, 'b'],
    [5, 'c', -1, 2],
    [9, 'd'],
  ];
  expect(replay({ seed: 7, events, endTick: 12 })).toEqual(['seed 7', 'a 1', '+5', 'b', 'c -1 2', '+4', 'd', '+3']);
  // Without `advance`, stamps are not checked and no tick entries appear.
  expect(replay({ seed: 7, events }, rules as typeof ticked)).toEqual(['seed 7', 'a 1', 'b', 'c -1 2', 'd']);
});

test('skips the invalid events of a damaged or forged log', () => {
  const events = [
    null,
    3,
    [],
    [1],
    [2, 5],
    [0, 'unknown'],
    [0, 'constructor'],
    [4, 'x', 'text'],
    [4, 'x', null],
    [5, 'a'],
    [3, 'back'],
    ['6', 'x'],
    [1e12, 'far'],
    [6.5, 'x'],
    [-1, 'x'],
  ];
  // Only the 'a' at 5 leaves entries. Stamp 3 then lies in the past, and 1e12 exceeds the tick
  // limit both as a stamp and as endTick.
  expect(replay({ seed: 'none', events, endTick: 1e12 })).toEqual(['seed 0', '+5', 'a']);
  expect(replay({})).toEqual(['seed 0']);
});
