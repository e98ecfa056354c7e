import { DBInstance } from '@/core/device/database';
import { newEntity } from '@/core/device/newEntity';
import { now } from '@/core/device/now';
import { StoreEntitiesEnum } from '@/core/enums';
import { generateObjectID } from '@/core/text/freshIds';
import { isObject, isString } from '@/core/text/textUtils';

import type { GameSnapshot, KnownBoards } from './gameSnapshot';
import { type PackedLog, packLog, unpackLog } from './packedLog';
import type { ClientPerf } from './perfSampler';
import type { ReplayLog } from './replayLog';

/** The phone's copy of the attempt that is in progress in one group. */
export type AttemptMirror = KnownBoards & {
  readonly groupId: string;
  readonly attemptId: string;
  readonly attemptNumber: number;
  /** Its slug. */
  readonly game?: string | undefined;
  readonly deadlineMs: number;
  readonly startedMs: number;
  readonly snapshot: GameSnapshot | null;
  /** The score that counts if the clock runs out on this snapshot. Replaying `replay` gives this score. */
  readonly score: number;
  readonly boardSeed: number | null;
  /** The run went on on another device, so only the service has its newest board. */
  readonly isOutdated?: boolean;
  readonly replay?: ReplayLog | null;
  /** When the group's play ends. */
  readonly closesMs?: number | null | undefined;
  readonly updatedMs: number;
};

/** A final score that the service has not accepted yet. There is at most one for each attempt. */
export type QueuedSubmit = {
  readonly id: string;
  readonly groupId: string;
  readonly attemptId: string;
  readonly attemptNumber: number;
  readonly score: number;
  readonly maxLevel?: number | undefined;
  readonly createdMs: number;
  readonly tries: number;
  readonly endReason?: string | undefined;
  readonly clientPerf?: ClientPerf | undefined;
  readonly replay?: ReplayLog | undefined;
  readonly lastError?: string | undefined;
  /** The last board, with which the service is asked whether another device has saved a newer one. */
  readonly board?: Pick<AttemptMirror, 'snapshot' | keyof KnownBoards> | undefined;
  readonly closesMs?: number | null | undefined;
  /** The run went on on another device, whose score gets until then to arrive. */
  readonly heldUntilMs?: number | undefined;
};

export type FinalScore = Pick<
  QueuedSubmit,
  'groupId' | 'attemptId' | 'attemptNumber' | 'endReason' | 'clientPerf' | 'board' | 'closesMs'
> & {
  readonly score?: number | undefined;
  readonly maxLevel?: number | undefined;
  readonly replay?: ReplayLog | null | undefined;
};

export type GameSyncBlob = {
  readonly v: 1;
  readonly userId: string | null;
  readonly mirrors: Readonly<Record<string, AttemptMirror>>;
  readonly queue: readonly QueuedSubmit[];
  /** The records of players who were signed in here before. */
  readonly others?: readonly GameSyncBlob[];
};

/** An entry in its stored form, in which a long log is packed. */
type Stored<Entry> = Omit<Entry, 'replay'> & { readonly replay?: ReplayLog | PackedLog | null | undefined };
type StoredBlob = Omit<GameSyncBlob, 'mirrors' | 'queue' | 'others'> & {
  readonly mirrors: Readonly<Record<string, Stored<AttemptMirror>>>;
  readonly queue: readonly Stored<QueuedSubmit>[];
  readonly others?: readonly StoredBlob[];
};

export type GameSyncDisk = {
  read(): Promise<unknown>;
  write(blob: StoredBlob): Promise<unknown>;
};

export type GameSync = ReturnType<typeof createGameSync>;

/**
 * Stores what a tournament attempt must not lose when the app is killed or offline: one mirror for each group and the
 * queue of unsent scores. Those of the last user are in use; the others' wait for their return. The in-memory copy
 * is authoritative. Nothing is written until the stored record has been read once, because a temporary database error
 * would otherwise wipe it; changes made until then are merged into it.
 */
export function createGameSync(disk: GameSyncDisk) {
  let blob = EMPTY;
  let loaded = false;
  let reading: Promise<void> | null = null;
  let writes: Promise<unknown> = Promise.resolve();
  let isWriteDue = false;

  async function ensureGameSyncLoaded(): Promise<void> {
    if (loaded) return;
    reading ??= read().finally(() => {
      reading = null;
    });
    await reading;
  }

  async function read(): Promise<void> {
    let stored: GameSyncBlob;
    try {
      stored = toBlob(await disk.read());
    } catch {
      return; // the next operation reads again
    }
    const early = blob;
    blob = stored;
    for (const { userId, mirrors, queue } of [...(early.others ?? []), early]) {
      if (userId) blob = ownedBy(blob, userId);
      for (const mirror of Object.values(mirrors)) blob = withMirror(blob, mirror);
      for (const entry of queue) blob = withScore(blob, entry);
    }
    loaded = true;
    if (early !== EMPTY) void write();
  }

  /** Queues a write, unless one is waiting already: it stores the record as it is when it starts. */
  function write(): Promise<unknown> {
    if (!loaded || isWriteDue) return writes;
    isWriteDue = true;
    const store = () => {
      isWriteDue = false;
      return disk.write(toStored(blob));
    };
    writes = writes.then(store).catch(() => undefined);
    return writes;
  }

  async function change(next: (current: GameSyncBlob) => GameSyncBlob): Promise<void> {
    // Once loaded, change it at once: the first board of a new attempt is saved right after its mirror is put.
    if (!loaded) await ensureGameSyncLoaded();
    const changed = next(blob);
    if (changed === blob) return;
    blob = changed;
    await write();
  }

  const changeEntry = (id: string, next: (entry: QueuedSubmit) => QueuedSubmit) =>
    change((current) => {
      if (!current.queue.some((entry) => entry.id === id)) return current;
      return { ...current, queue: current.queue.map((entry) => (entry.id === id ? next(entry) : entry)) };
    });

  function mirrorOf(groupId: string, attemptId: string): AttemptMirror | null {
    const mirror = blob.mirrors[groupId];
    return mirror?.attemptId === attemptId ? mirror : null;
  }

  return {
    ensureGameSyncLoaded,

    /** Brings a user's own records into use. */
    setGameSyncOwner: (userId: string) => change((current) => ownedBy(current, userId)),

    ownerSync: () => blob.userId,
    getMirrorSync: (groupId: string) => blob.mirrors[groupId] ?? null,

    async getMirror(groupId: string): Promise<AttemptMirror | null> {
      await ensureGameSyncLoaded();
      return blob.mirrors[groupId] ?? null;
    },

    /** Stores a group's new attempt. If it replaces an attempt with an unsent score, that score is queued first. */
    putMirror: (mirror: Omit<AttemptMirror, 'updatedMs'>) =>
      change((current) => withMirror(current, { ...mirror, updatedMs: now() })),

    /** Updates the mirror in memory only, which is cheap enough for every move. The next write persists it. */
    keepInMirror(groupId: string, attemptId: string, fields: Partial<AttemptMirror>): void {
      const mirror = mirrorOf(groupId, attemptId);
      if (mirror) blob = { ...blob, mirrors: { ...blob.mirrors, [groupId]: { ...mirror, ...fields } } };
    },

    patchMirror: (groupId: string, attemptId: string, fields: Partial<AttemptMirror>) =>
      change((current) => {
        const mirror = mirrorOf(groupId, attemptId);
        if (!mirror) return current;
        const patched = { ...mirror, ...fields, updatedMs: now() };
        return { ...current, mirrors: { ...current.mirrors, [groupId]: patched } };
      }),

    /** Removes the group's mirror only if it is of this attempt: the group may already have a newer one. */
    dropMirror: (groupId: string, attemptId: string) =>
      change((current) => {
        if (!mirrorOf(groupId, attemptId)) return current;
        const { [groupId]: _, ...mirrors } = current.mirrors;
        return { ...current, mirrors };
      }),

    async listMirrors(): Promise<AttemptMirror[]> {
      await ensureGameSyncLoaded();
      return Object.values(blob.mirrors);
    },

    enqueueSubmit: (score: FinalScore) => change((current) => withScore(current, toEntry(score))),

    /** Called before a score is sent, which begins with a save that may arrive although the app is killed. */
    noteSending: (attemptId: string) =>
      change((current) => ({
        ...current,
        queue: current.queue.map((entry) =>
          entry.attemptId === attemptId && entry.board
            ? { ...entry, board: { ...entry.board, isSaving: true } }
            : entry,
        ),
      })),

    async peekQueue(): Promise<QueuedSubmit[]> {
      await ensureGameSyncLoaded();
      return [...blob.queue];
    },

    queueLengthSync: () => blob.queue.length,

    /** Whether that attempt's final score, or a later one's, waits to be sent. One that another device may raise doesn't count. */
    hasUnsentSync: (groupId: string, attemptNumber: number) =>
      blob.queue.some(
        (entry) => entry.groupId === groupId && entry.attemptNumber >= attemptNumber && !entry.heldUntilMs,
      ),

    removeFromQueue: (id: string) =>
      change((current) => {
        const queue = current.queue.filter((entry) => entry.id !== id);
        return queue.length === current.queue.length ? current : { ...current, queue };
      }),

    bumpQueueTry: (id: string, lastError?: string) =>
      changeEntry(id, (entry) => ({ ...entry, tries: entry.tries + 1, lastError })),

    /**
     * Leaves the end of the run to the device that it went on on, and whose newest board has this version. This score
     * counts only if nothing more comes from there, and the service keeps the first one that it gets.
     */
    holdSubmit: (id: string, version: number) =>
      changeEntry(id, (entry) => ({
        ...entry,
        board: entry.board && { ...entry.board, version, isSaving: false },
        heldUntilMs: Math.min(Math.max(now(), entry.closesMs ?? 0) + LAST_SCORES_MS, now() + OTHER_DEVICE_MS),
      })),
  };
}

/** The other device may be off for a while, but one that is off for longer than this may not come back. */
const OTHER_DEVICE_MS = 30 * 60_000;
/** When the group closes, time is up on the other device too, and its score is on its way. The prizes are paid later. */
const LAST_SCORES_MS = 60_000;

/** More people than that hardly share a phone, and each write stores the records of all. */
const KEPT_USERS = 5;

const EMPTY: GameSyncBlob = { v: 1, userId: null, mirrors: {}, queue: [] };

/** Records without an owner are those of the next user. */
function ownedBy(blob: GameSyncBlob, userId: string): GameSyncBlob {
  if (blob.userId === userId) return blob;
  if (blob.userId === null) return { ...blob, userId };
  const { others = [], ...last } = blob;
  const own = others.find((records) => records.userId === userId) ?? { ...EMPTY, userId };
  const left = [...others, last].filter((records) => records !== own && !isEmpty(records));
  return { ...own, others: left.slice(-KEPT_USERS) };
}

function isEmpty({ mirrors, queue }: GameSyncBlob): boolean {
  return queue.length === 0 && Object.keys(mirrors).length === 0;
}

function toStored(blob: GameSyncBlob): StoredBlob {
  const mirrors = Object.values(blob.mirrors).map((mirror) => [mirror.groupId, withPackedLog(mirror)]);
  return {
    ...blob,
    mirrors: Object.fromEntries(mirrors),
    queue: blob.queue.map(withPackedLog),
    others: blob.others?.map(toStored),
  };
}

function withPackedLog<Entry extends AttemptMirror | QueuedSubmit>(entry: Entry): Stored<Entry> {
  return { ...entry, replay: entry.replay && packLog(entry.replay) };
}

/** Parses the stored record. A damaged entry is skipped, so that the others survive. */
function toBlob(value: unknown): GameSyncBlob {
  if (!isObject(value) || value.v !== 1 || !isObject(value.mirrors) || !Array.isArray(value.queue)) return EMPTY;
  const mirrors = Object.values(value.mirrors)
    .filter(namesAttempt<Stored<AttemptMirror>>)
    .map(({ replay, ...mirror }) => ({ ...mirror, ...(isObject(replay) && { replay: unpackLog(replay) }) }));
  const queue = value.queue
    .filter(namesAttempt<Stored<QueuedSubmit>>)
    .map(({ replay, ...entry }) => ({ ...entry, replay: (isObject(replay) && unpackLog(replay)) || undefined }));
  return {
    v: 1,
    userId: isString(value.userId) ? value.userId : null,
    mirrors: Object.fromEntries(mirrors.map((mirror) => [mirror.groupId, mirror])),
    queue,
    ...(Array.isArray(value.others) && { others: value.others.map(toBlob) }),
  };
}

function namesAttempt<Entry>(entry: unknown): entry is Entry {
  return isObject(entry) && isString(entry.groupId) && isString(entry.attemptId) && Number.isFinite(entry.score);
}

function withMirror(blob: GameSyncBlob, mirror: AttemptMirror): GameSyncBlob {
  const earlier = blob.mirrors[mirror.groupId];
  const unsent = earlier && earlier.attemptId !== mirror.attemptId && earlier.score > 0;
  const { queue, mirrors } = unsent ? withScore(blob, toEntry(timeUpScore(earlier))) : blob;
  // The held score of a run that goes on here after all is out of date.
  const kept = queue.filter(({ attemptId, heldUntilMs }) => !heldUntilMs || attemptId !== mirror.attemptId);
  return { ...blob, queue: kept, mirrors: { ...mirrors, [mirror.groupId]: mirror } };
}

/** The final score of a run whose time is up on its last saved board. */
export function timeUpScore(mirror: AttemptMirror): FinalScore {
  return { ...mirror, endReason: 'time_up', board: mirror };
}

function toEntry(score: FinalScore): QueuedSubmit {
  const { groupId, attemptId, attemptNumber, maxLevel = 0, endReason, clientPerf, replay, board, closesMs } = score;
  return {
    id: generateObjectID(),
    groupId,
    attemptId,
    attemptNumber,
    score: Math.floor(score.score || 0),
    maxLevel: maxLevel > 0 ? Math.floor(maxLevel) : undefined,
    createdMs: now(),
    tries: 0,
    endReason,
    clientPerf,
    replay: replay ?? undefined,
    board: board && { snapshot: board.snapshot, version: board.version, isSaving: board.isSaving },
    closesMs,
  };
}

/** Adds a score to the queue. If the attempt is already queued, the higher score is kept, with its log. */
function withScore(blob: GameSyncBlob, entry: QueuedSubmit): GameSyncBlob {
  const earlier = blob.queue.find(({ attemptId }) => attemptId === entry.attemptId);
  if (!earlier) return { ...blob, queue: [...blob.queue, entry] };
  const [best, other] = entry.score >= earlier.score ? [entry, earlier] : [earlier, entry];
  const merged: QueuedSubmit = {
    ...earlier,
    groupId: entry.groupId,
    attemptNumber: entry.attemptNumber,
    score: best.score,
    replay: best.replay ?? (best.score === other.score ? other.replay : undefined),
    maxLevel: Math.max(earlier.maxLevel ?? 0, entry.maxLevel ?? 0) || undefined,
    endReason: entry.endReason ?? earlier.endReason,
    clientPerf: entry.clientPerf ?? earlier.clientPerf,
  };
  return { ...blob, queue: blob.queue.map((queued) => (queued === earlier ? merged : queued)) };
}

export const gameSync = createGameSync({
  async read() {
    const database = await DBInstance.platformDBInstance.connect();
    return (await database.getAppStoreEntity(StoreEntitiesEnum.GAME_SYNC))?.value;
  },
  async write(blob) {
    const database = await DBInstance.platformDBInstance.connect();
    await database.createUpdateAppStoreEntity(newEntity(StoreEntitiesEnum.GAME_SYNC, blob));
  },
});
