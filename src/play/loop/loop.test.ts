/*
 * Checks the two timing helpers of the game loop with fixed numbers: the frame clamp, whose hitch
 * count lives in its module and is reset first, and the probe, which gets a hand-driven clock.
 */
import { __resetFrameClock, clampFrameDelta } from './clampFrameDelta';
import { createFrameProbe } from './frameProbe';

test('hitches count as one frame each, and slow the game down once they persist', () => {
  __resetFrameClock();
  const nominal = 1000 / 60;
  // The fifth hitch in a row, 110, is the first to count as 33. The 20 ends the series, so 500 is
  // an isolated hitch again.
  expect([16, 70, 80, 90, 100, 110, 20, 500, 64, -1].map(clampFrameDelta)).toEqual([
    16,
    nominal,
    nominal,
    nominal,
    nominal,
    33,
    20,
    nominal,
    64,
    -1,
  ]);
});

test('a probe sums up its window in one line', () => {
  let time = 0;
  const lines: string[] = [];
  const probe = createFrameProbe(
    'marble',
    (line) => lines.push(line),
    () => time,
  );
  probe.idle();
  // The frame of 0 ms isn't recorded. The drop from 120 to 90 is a rewind; 0.5 is below 1 % of 90
  // and counts as a new run.
  for (const [frame, progress] of [
    [0, 100],
    [10, 120],
    [40, 90],
    [70, 0.5],
  ] as const) {
    probe.frame(frame);
    time += 2;
    probe.sim(time - 2);
    probe.progress(progress);
  }
  probe.idle();
  probe.idle();
  expect(lines).toEqual([
    '[frameProbe] marble: 3 frames · p50 40.0 p95 70.0 max 70.0 ms · >32ms 2 · >64ms 1 · advance() p50 2.0 p95 2.0 max 2.0 ms · rewinds 1',
  ]);
});
