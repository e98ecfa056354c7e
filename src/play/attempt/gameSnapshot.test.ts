/*
 * Pins which board a resume starts from, the phone's or the service's, by passing them as separate
 * objects and checking with `toBe` which one comes back.
 */
import { pickResumeSnapshot } from './gameSnapshot';

test('a resume prefers the local board when its replay log is stored with it', () => {
  const mine = { tiles: 1 };
  const theirs = { tiles: 2 };
  const replay = { v: 1, game: '2048', engine: 1, seed: 7, events: [] } as const;
  const pick = (
    resumed: boolean,
    serverState: typeof theirs | null,
    local: Parameters<typeof pickResumeSnapshot>[0]['local'],
  ) => pickResumeSnapshot({ resumed, attemptId: 'a', serverState, local });
  expect(pick(true, theirs, { attemptId: 'a', snapshot: mine, replay })).toBe(mine);
  expect(pick(true, theirs, { attemptId: 'a', snapshot: mine, replay: null })).toBe(theirs);
  expect(pick(true, null, { attemptId: 'a', snapshot: mine, replay: null })).toBe(mine);
  // A stored board of attempt 'b' must not stand in for attempt 'a', even with its log and no
  // other board.
  expect(pick(true, null, { attemptId: 'b', snapshot: mine, replay })).toBeNull();
  expect(pick(false, theirs, { attemptId: 'a', snapshot: mine, replay })).toBe(theirs);
});
