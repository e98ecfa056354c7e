import { DAY_MS } from '@/core/time/durations';

import { type Dice, diceOf } from '../support/dice';
import { createTime, type Time } from './time';

/** One random order of events. Its seed decides everything in it, so the same seed plays the same order again. */
export type Order = {
  readonly seed: number;
  readonly dice: Dice;
  readonly time: Time;
  /** Writes down an event: who, and what they did or what became of it. A failure prints all of them with their times. */
  note(who: string, what: string): void;
};

type Play = (order: Order) => Promise<void>;

const START = Date.parse('2026-03-12T12:00:00Z');

/**
 * A test that plays random orders of events and fails at the first order for which `play` throws. `npm test` plays the
 * seeds 1 to `orders`. By hand, `ORDERS=10000` plays more of them and `SEED=17` starts with that one; with `SEED` alone,
 * it is the only one.
 */
export function simulate(title: string, orders: number, play: Play): void {
  const { SEED, ORDERS } = process.env;
  const first = Number(SEED ?? 1);
  const count = Number(ORDERS ?? (SEED ? 1 : orders));

  async function playAll(): Promise<void> {
    for (let seed = first; seed < first + count; seed += 1) {
      try {
        const story = await storyOf(seed, play);
        if (seed === first) expect(await storyOf(seed, play)).toBe(story);
      } catch (failure) {
        if (failure instanceof Error) failure.message = `${title}: seed ${seed} fails. ${failure.message}`;
        throw failure;
      }
    }
  }
  // The limit only ends an order that hangs; a busy machine may need minutes.
  test(`${title}: seeds ${first} to ${first + count - 1}`, playAll, Math.max(600_000, count * 2000));
}

/** Plays one order, and tells what has happened in it. */
export async function storyOf(seed: number, play: Play): Promise<string> {
  // Each order has a day of its own: the times that the app's modules keep from the one before lie in the past.
  const began = START + seed * DAY_MS;
  const time = createTime(began);
  const events: { readonly text: string; readonly at: number; count: number }[] = [];
  const names = new Map<string, string>();
  /** Ids are random, and a reader only has to tell them apart. */
  const nameOf = (id: string) => {
    names.set(id, names.get(id) ?? `#${names.size + 1}`);
    return names.get(id) ?? '';
  };
  const story = () =>
    events.map(({ text, at, count }) => `${seconds(at)}  ${text}${count > 1 ? ` (${count} times)` : ''}`).join('\n');

  function note(who: string, what: string): void {
    const text = `${who.padEnd(7)}  ${what.replace(/\b[0-9a-f]{24}\b/g, nameOf)}`;
    const last = events.at(-1);
    if (last?.text === text) last.count += 1;
    else events.push({ text, at: time.now() - began, count: 1 });
  }

  const end = time.begin();
  try {
    await play({ seed, dice: diceOf(String(seed)), time, note });
  } catch (thrown) {
    const failure = thrown instanceof Error ? thrown : new Error(JSON.stringify(thrown));
    failure.message = `SEED=${seed} plays it again.\n\n${story()}\n\n${failure.message}`;
    throw failure;
  } finally {
    end();
  }
  return story();
}

const seconds = (ms: number) => `${(ms / 1000).toFixed(1).padStart(8)} s`;
