/*
 * Drives the sync store through its public operations against a disk held in memory, then looks at
 * the record that was written. Most cases await each operation, because a change resolves only
 * after its write. A restart is played by handing the saved record to a second store, which shares
 * no memory with the first. The cases cover merging of queued scores, packing of long logs,
 * damaged or unreadable records and changes of user.
 */
import { createGameSync, type GameSyncBlob } from './gameSync';

const log = (seed: number) => ({ v: 1, game: '2048', engine: 1, seed, events: [] }) as const;
const score = { groupId: 'g', attemptId: 'a', attemptNumber: 1 };
/**
 * The score is 0, and replacing such a mirror queues nothing, so cases that expect a queued score
 * set 70.
 */
const mirror = {
  groupId: 'g',
  attemptId: 'a',
  attemptNumber: 1,
  deadlineMs: 0,
  startedMs: 0,
  version: 0,
  snapshot: null,
  score: 0,
  boardSeed: 7,
};

function phone(stored: unknown = null) {
  const disk = { stored, isReadable: true, writes: 0 };
  const store = createGameSync({
    async read() {
      if (!disk.isReadable) throw new Error('locked');
      return disk.stored;
    },
    async write(blob) {
      disk.writes += 1;
      // The round trip through JSON drops undefined fields and cuts references into the store's
      // memory, so later changes there can't alter what was saved.
      disk.stored = JSON.parse(JSON.stringify(blob));
    },
  });
  return { disk, store, saved: () => disk.stored as GameSyncBlob };
}

test("queueing an attempt twice keeps one entry, with the higher score and that score's log", async () => {
  const { store, saved } = phone();
  await store.enqueueSubmit({ ...score, score: 120.9, maxLevel: 0, replay: log(1) });
  await store.enqueueSubmit({ ...score, score: 90, maxLevel: 3, endReason: 'time_up', replay: log(2) });
  // 120.9 is floored to 120 and beats 90, so its log stays, while level 3 and the end reason come
  // from the lower entry.
  expect(saved().queue).toMatchObject([
    { score: 120, maxLevel: 3, endReason: 'time_up', tries: 0, replay: { seed: 1 } },
  ]);
  // 150 wins but brings no log. The log of 120 would not replay to 150, so it must go too.
  await store.enqueueSubmit({ ...score, score: 150 });
  expect(saved().queue).toHaveLength(1);
  expect(saved().queue[0]).not.toHaveProperty('replay');
});

test('a mirror is changed only by its own attempt, and an unsent one is queued before it is replaced', async () => {
  const { disk, store, saved } = phone();
  await store.putMirror({ ...mirror, score: 70, replay: log(1) });
  const { writes } = disk;
  await store.patchMirror('g', 'other', { score: 1 });
  await store.dropMirror('g', 'other');
  // This call never writes, so only the score check below could reveal a change made by it.
  store.keepInMirror('g', 'other', { score: 1 });
  expect([disk.writes, store.getMirrorSync('g')?.score]).toEqual([writes, 70]);
  await store.putMirror({ ...mirror, attemptId: 'b' });
  expect(saved().mirrors.g?.attemptId).toBe('b');
  expect(saved().queue).toMatchObject([{ attemptId: 'a', score: 70, replay: { seed: 1 } }]);
});

const aims = (length: number) => Array.from({ length }, (_, tick) => [tick, 'aim', tick / 1e4, 0.5] as const);

test('long logs are restored completely after a kill, though a write serialises only the newest events', async () => {
  const [waiting, running] = [
    { ...log(1), events: aims(18_000) },
    { ...log(1), events: aims(18_000) },
  ];
  const { store, saved } = phone();
  await store.putMirror({ ...mirror, score: 70, replay: waiting });
  await store.putMirror({ ...mirror, attemptId: 'b', replay: { ...running, events: running.events.slice(0, 17_820) } });
  // Spying starts after the first two writes, so only the patch is counted. The disk's own call
  // passes an object, which the filter below ignores. The 180 added events lie between 17,500 and
  // 18,000, hence 500 serialised events out of the 36,000 in both logs.
  const stringify = jest.spyOn(JSON, 'stringify');
  await store.patchMirror('g', 'b', { replay: running });
  const serialised = stringify.mock.calls.flatMap(([value]) => (Array.isArray(value) ? value : []));
  stringify.mockRestore();
  expect(serialised).toHaveLength(500);
  expect(saved().queue[0]?.replay?.events).toBeUndefined();

  const restarted = phone(saved()).store;
  expect((await restarted.getMirror('g'))?.replay).toEqual(running);
  expect((await restarted.peekQueue()).map(({ replay }) => replay)).toEqual([waiting]);
});

test.each([
  ['a block is cut off', { eventCount: 1, eventBlocks: ['[[0,'] }],
  ['a block is missing', { eventCount: 2, eventBlocks: ['[[0,"move",1]]'] }],
  ['a block holds no events', { eventCount: 1, eventBlocks: ['null'] }],
  ['its events are no list', { events: null }],
  ['its events are numbers', { events: Array.from({ length: 501 }, () => 7) }],
])('a stored log is dropped when %s; its score is kept and later writes succeed', async (_, damage) => {
  const entry = { ...mirror, score: 70, replay: { v: 1, ...damage } };
  const { store, saved } = phone({ v: 1, userId: 'ada', mirrors: { g: entry }, queue: [entry] });
  // The first operation reads the damaged record and then writes it back. The store swallows a
  // failed write, so finding the 5 on disk proves that this one succeeded.
  await store.enqueueSubmit({ ...score, attemptId: 'b', score: 5 });
  expect(saved().mirrors.g).toMatchObject({ score: 70, replay: null });
  expect(saved().queue.map((queued) => [queued.score, queued.replay])).toEqual([
    [70, undefined],
    [5, undefined],
  ]);
});

test('an unreadable record is not overwritten, and what each player does meanwhile is merged into it', async () => {
  const before = phone();
  await before.store.setGameSyncOwner('ada');
  await before.store.enqueueSubmit({ ...score, score: 50 });
  await before.store.putMirror({ ...mirror, groupId: 'h', score: 5 });

  const { disk, store, saved } = phone(before.saved());
  disk.isReadable = false;
  await store.setGameSyncOwner('ada');
  await store.enqueueSubmit({ ...score, attemptId: 'b', score: 60 });
  expect([disk.writes, store.queueLengthSync()]).toEqual([0, 1]);
  // Ada's unsaved 60 moves to the records of other users here, so the later merge must go through
  // those as well as the current user's.
  await store.setGameSyncOwner('bob');
  disk.isReadable = true;
  await store.setGameSyncOwner('ada');
  await store.putMirror({ ...mirror, attemptId: 'c' });
  expect(saved().queue.map((entry) => entry.score)).toEqual([50, 60]);
  expect(Object.keys(saved().mirrors)).toEqual(['h', 'g']);
});

test('records belong to one user, and wait for their return while another one is signed in', async () => {
  const before = phone();
  // Put before anybody signs in, this mirror has no owner and passes to Ada, the next user.
  await before.store.putMirror(mirror);
  await before.store.setGameSyncOwner('ada');
  await before.store.enqueueSubmit({ ...score, attemptId: 'b', score: 50, replay: { ...log(1), events: aims(600) } });
  const owned = before.saved();
  expect(owned).toMatchObject({ userId: 'ada', mirrors: { g: { attemptId: 'a' } } });

  const other = phone(owned);
  await other.store.setGameSyncOwner('bob');
  expect([await other.store.listMirrors(), await other.store.peekQueue()]).toEqual([[], []]);
  // Gives Bob a record of his own, since empty ones are discarded when the user changes.
  await other.store.enqueueSubmit({ ...score, score: 7 });

  const { store } = phone(other.saved());
  await store.setGameSyncOwner('ada');
  expect(await store.getMirror('g')).toMatchObject({ attemptId: 'a' });
  // With 600 events the log was packed, and it has been through Bob's write among the other users'
  // records, so packing must work at that depth too.
  expect(await store.peekQueue()).toMatchObject([{ score: 50, replay: { events: aims(600) } }]);
  await store.setGameSyncOwner('bob');
  expect(await store.peekQueue()).toMatchObject([{ score: 7 }]);

  for (const unknown of [{ ...owned, v: 2 }, { ...owned, queue: null }, 'text']) {
    expect(await phone(unknown).store.getMirror('g')).toBeNull();
  }
});

test('damaged entries of the stored record are skipped and valid ones are kept', async () => {
  const sound = { groupId: 'g1', attemptId: 'a1', score: 5 };
  const stored = { v: 1, userId: 'ada', mirrors: { g0: null, g1: sound }, queue: [null, 7, sound] };
  const store = createGameSync({ read: async () => stored, write: async () => {} });
  // `toEqual` ignores the undefined `replay` that parsing adds to a queue entry.
  expect([await store.peekQueue(), await store.listMirrors()]).toEqual([[sound], [sound]]);
});
