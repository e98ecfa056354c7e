import { type Dice, diceOf } from '../support/dice';
import { createPhoneClock, type PhoneClock } from './phoneClock';

/** One random order of events. Its seed decides everything in it, so the same seed plays the same order again. */
export type Order = {
  readonly seed: number;
  readonly dice: Dice;
  readonly clock: PhoneClock;
  /** Writes down an event. A failure prints all of them with their times. */
  note(event: string): void;
};

/**
 * A test that plays random orders of events and fails at the first order for which `play` throws. `npm test` plays the
 * seeds 1 to `orders`. By hand, `ORDERS=10000` plays more of them and `SEED=17` starts with that one; with `SEED` alone,
 * it is the only one.
 */
export function simulate(title: string, orders: number, play: (order: Order) => Promise<void>): void {
  const { SEED, ORDERS } = process.env;
  const first = Number(SEED ?? 1);
  const count = Number(ORDERS ?? (SEED ? 1 : orders));
  const name = `${title}: seeds ${first} to ${first + count - 1}`;

  // The limit only ends an order that hangs; a busy machine may need minutes.
  test(name, () => playAll(title, first, count, play), Math.max(600_000, count * 2000));
}

async function playAll(title: string, first: number, count: number, play: (order: Order) => Promise<void>) {
  // The local service's own code, which a simulation may run, reads its streams in real ticks.
  jest.useFakeTimers({ doNotFake: ['nextTick'] });
  try {
    for (let seed = first; seed < first + count; seed += 1) await playOne(title, seed, play);
  } finally {
    jest.useRealTimers();
  }
}

async function playOne(title: string, seed: number, play: (order: Order) => Promise<void>): Promise<void> {
  const clock = createPhoneClock(seed);
  const began = clock.trueNow();
  const events: string[] = [];
  const note = (event: string) => {
    events.push(`${((clock.trueNow() - began) / 1000).toFixed(1).padStart(8)} s  ${event}`);
  };
  try {
    await play({ seed, dice: diceOf(String(seed)), clock, note });
  } catch (failure) {
    const reason = failure instanceof Error ? (failure.stack ?? failure.message) : JSON.stringify(failure);
    throw new Error(`${title}: seed ${seed} fails. SEED=${seed} plays it again.\n\n${events.join('\n')}\n\n${reason}`, {
      cause: failure,
    });
  } finally {
    jest.clearAllTimers();
  }
}
