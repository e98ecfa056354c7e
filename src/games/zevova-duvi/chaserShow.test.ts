/*
 * Drives the chaser show with a hand-set clock and ports that write each call into `seen`, so
 * timing and order are compared as plain strings.
 */
import { createChaserShow } from './chaserShow';

function watch() {
  const seen: string[] = [];
  const clock = { now: 1000 };
  const show = createChaserShow({
    now: () => clock.now,
    rise: (holdMs, rest) => seen.push(`rise ${holdMs} to ${rest}`),
    settle: (rest) => seen.push(`settle ${rest}`),
    roar: (isLoud) => seen.push(isLoud ? 'loud' : 'soft'),
  });
  return { ...show, clock, seen };
}

test('an appearance is interrupted only by a stronger one, and the catch is silent', () => {
  const { presentChaser, clock, seen } = watch();
  presentChaser('start');
  // The start holds until 1000 + 320 + 2300 = 3620, so a reminder at 3600 is dropped and one at
  // 3620 runs.
  clock.now += 2600;
  presentChaser('reminder');
  clock.now += 20;
  presentChaser('reminder');
  presentChaser('caught');
  expect(seen).toEqual(['rise 2300 to 0', 'loud', 'rise 1000 to 0', 'soft', 'rise 1300 to 0']);
});

test('the alarm sounds once for each approach', () => {
  const { follow, clock, seen } = watch();
  // 0.45 is below the alarm but not below 0.4, so it does not re-arm; 0.3 does.
  for (const closeness of [0.2, 0.6, 0.45, 0.6, 0.3, 0.6]) {
    follow(closeness, true);
    clock.now += 5000;
  }
  expect(seen.filter((what) => /rise|settle 0$/.test(what))).toEqual([
    'rise 900 to 0.7',
    'settle 0',
    'rise 900 to 0.7',
  ]);
});
