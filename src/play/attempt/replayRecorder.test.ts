/*
 * Drives the recorder through starts, actions, restores and resets, and compares the logs that
 * `toJSON` returns. Fake timers make the recorded milliseconds exact, because they also replace
 * `performance.now`. The device source is static and shared by all recorders, so it is set again
 * before each test.
 */
import { MAX_REPLAY_EVENTS } from './replayLog';
import { ReplayRecorder } from './replayRecorder';

beforeEach(() => {
  jest.useFakeTimers({ now: 1_000_000 });
  ReplayRecorder.device = { input: () => 'touch', form: () => 'phone', signals: () => ({ flags: [], hidden_ms: 0 }) };
});
afterEach(() => jest.useRealTimers());

test('a turn-based log stamps events with their index and times them from the deal', () => {
  const recorder = new ReplayRecorder('2048', 1, false);
  // Without a log this action is not recorded, so the first event below is `move` 2 with index 0.
  recorder.op('move', 1);
  expect(recorder.toJSON()).toBeNull();
  recorder.start(7);
  jest.advanceTimersByTime(800);
  recorder.op('move', 2);
  const early = recorder.toJSON();
  jest.advanceTimersByTime(700);
  // The same seed keeps the log and its start time, hence the second stamp of 800 + 700 = 1500.
  recorder.start(7);
  recorder.op('line', true, false, 'x');
  expect(recorder.toJSON()).toEqual({
    v: 1,
    game: '2048',
    engine: 1,
    seed: 7,
    form: 'phone',
    input: 'touch',
    ms: [800, 1500],
    events: [
      [0, 'move', 2],
      [1, 'line', 1, 0, 'x'],
    ],
  });
  expect(early?.events).toHaveLength(1);
  recorder.start(8);
  expect(recorder.toJSON()).toEqual({ v: 1, game: '2048', engine: 1, seed: 8, form: 'phone', events: [], ms: [] });
});

test('a ticked log stamps events with the tick count, which continues after a resume', () => {
  const recorder = new ReplayRecorder('vidur-uzazo', 4, true);
  recorder.start(3);
  // Ticks are rounded down and negative ones ignored: 240, then 60 more, gives 300.
  recorder.advanced(240.7);
  recorder.advanced(-1);
  recorder.op('move', 1);
  recorder.advanced(60);
  const stored = recorder.toJSON();
  expect(stored).toMatchObject({ events: [[240, 'move', 1]], endTick: 300 });
  expect(stored).not.toHaveProperty('ms');

  const resumed = new ReplayRecorder('vidur-uzazo', 4, true);
  expect(resumed.restore(stored)).toBe(true);
  expect(resumed.toJSON()).toEqual(stored);
  // The stamp continues from `endTick`, 300, and not from the last event's 240.
  resumed.op('drop');
  expect(resumed.toJSON()?.events.at(-1)).toEqual([300, 'drop']);
});

test('a stored log is restored only for the same game and engine, and time away is not counted', () => {
  const recorder = new ReplayRecorder('2048', 1, false);
  const stored = { v: 1, game: '2048', engine: 1, seed: 7, events: [[0, 'move', 2]], ms: [500] } as const;
  for (const other of [
    null,
    { ...stored, v: 2 },
    { ...stored, game: 'sudoku' },
    { ...stored, engine: 2 },
    { ...stored, events: {} },
  ]) {
    expect(recorder.restore(other as typeof stored)).toBe(false);
  }
  // This minute passes before the restore, so the next event lands at 500 + 250 = 750.
  jest.advanceTimersByTime(60_000);
  expect(recorder.restore(stored)).toBe(true);
  jest.advanceTimersByTime(250);
  recorder.op('move', 0);
  expect(recorder.toJSON()?.ms).toEqual([500, 750]);

  // With one event but no times the two lists can't be paired, so the log goes on without times.
  recorder.restore({ ...stored, ms: [] });
  recorder.op('move', 0);
  expect(recorder.toJSON()).not.toHaveProperty('ms');
});

test('an incomplete log is marked as truncated', () => {
  const recorder = new ReplayRecorder('2048', 1, false);
  recorder.expectTruncated();
  recorder.start(7);
  expect(recorder.toJSON()?.truncated).toBe(true);
  // Without the reset, `start` would keep the truncated log, since the seed is the same.
  recorder.reset();
  recorder.start(7);
  for (let i = 0; i < MAX_REPLAY_EVENTS; i += 1) recorder.op('move', 0);
  expect(recorder.toJSON()).not.toHaveProperty('truncated');
  // Filling the log to the cap doesn't mark it; the first action beyond it does, and is left out.
  recorder.op('move', 1);
  expect(recorder.toJSON()).toMatchObject({ truncated: true });
  expect(recorder.toJSON()?.events).toHaveLength(MAX_REPLAY_EVENTS);
});
