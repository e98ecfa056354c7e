import type { GroupStatus } from '../../../src/tournaments/groupTypes';
import type { Move } from '../../core/ledger';
import type { Attempt } from '../play/attempts';
import type { Game } from './games';
import type { Corridor, Offer } from './offers';

/** How an entry was paid, so that a refund can go back the same way and a prize to the same wallet. */
export type Payment = {
  readonly currency: Corridor;
  /** In `currency`. */
  readonly amount: number;
  /** From the tournament's currency into `currency`, fixed on joining. */
  readonly ratePpm: number;
  readonly moves: readonly Move[];
  readonly giftId?: string;
};

export type Member = {
  readonly playerId: string;
  readonly joinedAt: number;
  readonly payment: Payment;
  /** Staff, and Pros in the warm-up: ranked, but never paid. */
  readonly playsForFun: boolean;
  readonly attempts: Attempt[];
  /** Why a fair-play check took the member's score out of the ranking. */
  fairPlayLabel?: string;
  /** Set on settling for everybody who could win. `prize` is in the tournament's currency, `paid` in the payment's. */
  result?: { readonly rank: number; readonly prize: number; readonly paid: number };
};

export type Group = {
  readonly id: string;
  readonly offer: Offer;
  readonly game: Game;
  readonly kind: 'quick' | 'hosted' | 'private' | 'board';
  readonly hostId: string | null;
  readonly inviteCode: string;
  /** Everybody plays the same board. */
  readonly boardSeed: number;
  /** Infinity on a leaderboard. */
  readonly seats: number;
  readonly attemptsEach: number;
  readonly playMs: number;
  /** Fixed on opening: the split that a player is shown is the split that is paid. */
  readonly feePercent: number;
  readonly createdAt: number;
  readonly members: Member[];
  status: GroupStatus;
  /** When the group stops filling (FILLING) or playing (from STARTED on). */
  deadline: number;
  /** When it was settled or cancelled. */
  finishedAt: number | null;
  /** Why no prize was paid. */
  failure: 'underfilled' | 'too_few_scores' | null;
};

/** What this area keeps, as `service.world.tournaments`. */
export type TournamentsRecords = {
  /** In the order of opening. */
  readonly groups: Map<string, Group>;
  /** By player id, the dates on which the player wants the evening reminder. */
  readonly reminders: Map<string, Set<string>>;
  readonly rivals: {
    /** Whether rivals enter groups by themselves. */
    joining: boolean;
    /** Scales their scores; 100 is a believable run. */
    strengthPercent: number;
    /** The state of their random generator, which starts the same in every run. */
    readonly dice: { state: number };
  };
};

export const newTournamentsRecords = (): TournamentsRecords => ({
  groups: new Map(),
  reminders: new Map(),
  rivals: { joining: true, strengthPercent: 100, dice: { state: 1 } },
});
