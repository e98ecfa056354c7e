import type { GameRules } from '@/games/seeded/gameRules';
import type { BoosterKind } from '@/play/progress/boosters';

import type { AttemptView } from './gameAttempt';

/** A game's rules, and how its screen wants them shown: one constant beside the screen. */
export type RoomGame<S, R extends { readonly state: S } = { readonly state: S }> = GameRules<S, R> & {
  /** Games on ticks: the least time between two renders of the board, unless `drawKey` changes. Default 0. */
  readonly drawEveryMs?: number;
  readonly drawKey?: (state: S) => string;
  /**
   * A resumed run stands still until the player has seen its board for this long. Without it, ticks begin at "GO!",
   * while the count still hides the board and takes the touches.
   */
  readonly resumeGraceMs?: number;
  /** From an end by the game's rules to the game-over sheet. The score is sent at once all the same. */
  readonly sheetDelayMs?: number;
  /** An end by the game's rules plays its cue without the heavy haptic. */
  readonly isEndGentle?: boolean;
};

/** What the screen adds once it is mounted: it may use anything the screen knows. */
export type RoomParts<S, R> = {
  /** A how-to-play card covers the board: the clock and the count are held, and nothing moves. */
  readonly isHelpOpen?: boolean;
  /** Every new board on show, rendered or not: the place to write shared values. */
  onBoard?(state: S): void;
  /** Milliseconds of one tick, for slow motion. */
  tickMs?(): number;
  /** Before a batch of ticks: the last chance to `hold` input for it. */
  beforeTicks?(ticks: number): void;
  /** After a batch of ticks: sounds and effects. */
  onTicks?(result: R, at: number): void;
};

export type AwardListener = (kind: BoosterKind, displayLevel: number) => void;

export type RoomView<S> = {
  /** The board to draw. Handlers take the newest one from `live()`. */
  readonly state: S;
  readonly attempt: AttemptView;
  readonly endReason: string | null;
  /** The end has been shown: the sheet may cover the board. */
  readonly isSheetDue: boolean;
  /** The pre-roll's number; play opens at 0. */
  readonly count: number;
  /** The count runs, or has run and nothing holds it back. */
  readonly isAttended: boolean;
  readonly isPlaying: boolean;
  readonly isInBackground: boolean;
  /** Grows with "play again": what the screen keeps for one round starts anew. */
  readonly round: number;
  /** An exception stopped the game. */
  readonly fault: Error | null;
};
