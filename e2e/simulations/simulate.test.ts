import { simulate } from './simulate';

const played: string[] = [];

simulate('the same seed', 3, async ({ seed, dice, clock }) => {
  let fired = 0;
  setTimeout(() => (fired = performance.now()), 1000);
  const [from, steady] = [clock.trueNow(), performance.now()];
  clock.sleep(60_000);
  clock.putForward(-3_600_000);
  expect([fired, performance.now() - steady, clock.trueNow() - from]).toEqual([0, 0, 60_000]);
  await clock.pass(1000);
  expect([fired - steady, clock.trueNow() - from]).toEqual([1000, 61_000]);
  played.push(`${seed} ${dice.between('any', 0, 1e9)}`);
});
