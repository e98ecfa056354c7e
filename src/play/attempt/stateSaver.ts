import { elapsedSince } from '@/core/device/now';

import type { AttemptApi } from './AttemptApi';
import type { Player } from './attemptsInPlay';
import { type GameSnapshot, isFromElsewhere, type KnownBoards } from './gameSnapshot';
import type { GameSync } from './gameSync';
import type { ReplayLog } from './replayLog';
import type { Cancel, Timing } from './timing';

type Ports = Pick<Timing, 'now' | 'after'> & {
  readonly api: Pick<typeof AttemptApi, 'saveGameState'>;
  readonly store: GameSync;
  token(): string | null;
  /** When the rate limit on saves ends; 0 when there is none. */
  blockedUntil(): number;
  /**
   * A save was refused although this phone's saves don't explain it. `isNewer` when the service holds another device's
   * board; else the attempt may be over.
   */
  onRefused(isNewer: boolean): void;
};

type Save = {
  readonly snapshot: GameSnapshot;
  /** Sent to the service with the board. */
  readonly score: number | undefined;
  /** The score that a replay of `log` gives. */
  readonly finalScore: number | undefined;
  readonly log: ReplayLog | null | undefined;
  /** How many actions were made until then. */
  readonly actions?: number | undefined;
};

type Unsaved = Pick<Save, 'snapshot' | 'score' | 'actions'>;

const SAVE_EVERY_MS = 3000;
const FIRST_SAVE_MS = 250;

/** Saves a running attempt's board: in memory at every move, and to disk and to the service at most every 3 s. */
export function createStateSaver(player: Player, ports: Ports) {
  const { groupId } = player;
  const { api, store, now, after } = ports;
  let version: number | null = null;
  /** A save on top of that version may have arrived without an answer. */
  let isInDoubt = false;
  /** A save is under way, and the next one waits: of two on top of the same version, the service takes only one. */
  let isSending = false;
  /** Grows when the saver begins anew or has nothing more to send: earlier answers don't count any more. */
  let era = 0;
  /** The actions of the newest board that was sent; null when it has to be sent again. */
  let sentActions: number | null = null;
  let unsaved: Unsaved | null = null;
  let timer: Cancel | null = null;
  let savedAt = 0;

  function flush(): void {
    if (!timer) return;
    timer();
    timer = null;
    savedAt = now();
    const { attemptId } = player;
    if (!unsaved || !attemptId) return;
    const token = ports.token();
    // A ticking game goes on although the player has left it open and plays on another device, whose board must stay.
    const isUntouched = unsaved.actions === sentActions;
    if (!token || isSending || isUntouched || ports.blockedUntil() > now())
      return void store.patchMirror(groupId, attemptId, {});
    void send(attemptId, token, unsaved);
    sentActions = unsaved.actions ?? null;
    unsaved = null;
  }

  async function send(attemptId: string, token: string, board: Unsaved): Promise<void> {
    const mine = era;
    isSending = true;
    let isSaved = true;
    // The disk comes first: after a kill, a board that only the service has would look like another device's.
    await store.patchMirror(groupId, attemptId, { isSaving: true });
    const next = await api.saveGameState(groupId, attemptId, board.snapshot, token, version, board.score).then(
      ({ data }) => data.game_state_version,
      (failure: { readonly game_state_version?: unknown } | undefined) => {
        isSaved = false;
        return failure?.game_state_version;
      },
    );
    if (mine !== era || player.attemptId !== attemptId) return;
    isSending = false;
    if (typeof next !== 'number') isInDoubt = true;
    else {
      if (!isSaved && (next === (version ?? 0) || isFromElsewhere(next, { version, isSaving: isInDoubt })))
        return ports.onRefused(next !== (version ?? 0));
      version = next;
      isInDoubt = false;
      void store.patchMirror(groupId, attemptId, { version, isSaving: false });
      // An earlier save has arrived after all, so this board is sent again on top of it.
      if (!isSaved) {
        sentActions = null;
        unsaved ??= board;
      }
    }
    if (unsaved) timer ??= after(FIRST_SAVE_MS, flush);
  }

  return {
    /** Called when an attempt starts or resumes. */
    begin(known: KnownBoards): void {
      version = known.version;
      isInDoubt = known.isSaving ?? false;
      isSending = false;
      era += 1;
      savedAt = 0;
      sentActions = null;
    },
    save(attemptId: string, { snapshot, score, finalScore = NaN, log, actions }: Save): void {
      const best = score === undefined ? unsaved?.score : Math.max(unsaved?.score ?? 0, score);
      unsaved = { snapshot, score: best, actions };
      // The mirror's score is submitted if the run is never resumed, so it must be the score that the log gives.
      store.keepInMirror(groupId, attemptId, {
        snapshot,
        ...(Number.isFinite(finalScore) && { score: Math.floor(finalScore) }),
        ...(log && { replay: log }),
      });
      timer ??= after(Math.max(FIRST_SAVE_MS, SAVE_EVERY_MS - elapsedSince(savedAt, now())), flush);
    },
    /** Writes the pending save now. */
    flush,
    close(): void {
      flush();
      era += 1;
    },
    /** Discards the pending save. */
    drop(): void {
      era += 1;
      timer?.();
      timer = null;
      unsaved = null;
    },
  };
}
