/*
 * Checks the simulation itself: a seed must reproduce its story, and a phone's code must follow
 * that phone's clocks. Both tests go through `storyOf`, which swaps the global clocks and timers
 * for simulated ones, so minutes pass without real waiting.
 */
import { randomBytes } from 'node:crypto';

import axios from 'axios';

import { MINUTE_MS, SECOND_MS } from '@/core/time/durations';

import { createPhone } from './phone';
import { type Order, storyOf } from './simulate';

/** An app that sends something new each second, on a bad line. */
async function play(order: Order): Promise<void> {
  const { dice, time } = order;
  const phone = createPhone(order, async () => ({ status: 200, body: {} }));
  phone.line.weather = { faults: 0.4, slow: 0.3, slowestMs: 5000 };
  const launch = () =>
    phone.start((network) => {
      const client = axios.create({ adapter: network, baseURL: 'http://service' });
      // Twelve bytes make 24 hex digits, the form that `note` replaces with #1, #2 and so on, so
      // random paths don't make two stories differ.
      const send = () => client.post(`/${randomBytes(12).toString('hex')}`).catch(() => null);
      setInterval(send, SECOND_MS);
    });
  launch();
  await time.pass(dice.between('first', 1, 10) * SECOND_MS);
  phone.kill();
  launch();
  await time.pass(10 * SECOND_MS);
}

test('a seed plays the same order again, and another seed another one', async () => {
  // One after another, because each story takes over the global clocks until it ends.
  const [first, again, other] = [await storyOf(1, play), await storyOf(1, play), await storyOf(2, play)];
  expect(again).toBe(first);
  expect(other).not.toBe(first);
});

test('an app runs by the clocks of its phone, and not at all while that sleeps or after a kill', () =>
  storyOf(1, async (order) => {
    const { time } = order;
    const phone = createPhone(order, async () => ({ status: 200, body: {} }));
    const ticks: string[] = [];
    phone.start(() => {
      const [wall, steady] = [Date.now(), performance.now()];
      setInterval(() => ticks.push(`${Date.now() - wall} ${performance.now() - steady}`), MINUTE_MS);
    });
    await time.pass(MINUTE_MS);
    phone.sleep();
    await time.pass(10 * MINUTE_MS);
    phone.wake();
    phone.putForward(-5 * MINUTE_MS);
    await time.pass(MINUTE_MS);
    phone.kill();
    await time.pass(MINUTE_MS);
    // At the second tick the wall clock shows 1 + 10 - 5 + 1 = 7 minutes, the steady one 1 + 1 =
    // 2, as it stands still during sleep. A timer that outlived the kill would add a third entry.
    expect(ticks).toEqual([`${MINUTE_MS} ${MINUTE_MS}`, `${7 * MINUTE_MS} ${2 * MINUTE_MS}`]);
  }));
