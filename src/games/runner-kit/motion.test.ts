/*
 * Checks the motion helpers at their limits and with NaN, negative and out-of-range input.
 */
import { decayKick, runCadenceFps, streakAmount } from './motion';

test('the cadence follows the speed, within its cap, whatever it is given', () => {
  // Half the range gives 23, times the root of 1.44 is 27.6, rounded to 28. The last row reaches
  // 30 * 2 = 60 and is capped at 36.
  const rates = [
    [0.5, 1.44],
    [1.7, 1],
    [NaN, 0],
    [1, 4],
  ].map(([fraction = 0, multiplier = 0]) => runCadenceFps(16, 30, fraction, multiplier, 36));
  expect(rates).toEqual([28, 30, 16, 36]);
});

test('streaks begin at four fifths of the speed range, or with a boost', () => {
  expect([0.8, 1.3, NaN].map((fraction) => streakAmount(fraction, false))).toEqual([0, 1, 0]);
  expect([streakAmount(0.9, false), streakAmount(0, true)]).toEqual([expect.closeTo(0.5), 1]);
});

test('a kick decays to nothing, and never grows', () => {
  // 0.0021 decays to about 0.0018, below the least kick of 0.002, and becomes 0.
  const kicks = [decayKick(1, 0.5), decayKick(0.0021, 0.1), decayKick(-1, 0.1), decayKick(NaN, 0), decayKick(0.5, -1)];
  expect(kicks).toEqual([expect.closeTo(0.449), 0, 0, 0, 0.5]);
});
