import { pickResumeSnapshot } from './gameSnapshot';

test('the board that belongs to the log wins on a resume', () => {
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
  expect(pick(true, null, { attemptId: 'b', snapshot: mine, replay })).toBeNull();
  expect(pick(false, theirs, { attemptId: 'a', snapshot: mine, replay })).toBe(theirs);
});
