import type { GameRules } from '@/games/seeded/gameRules';
import type { BoosterKind } from '@/play/progress/boosters';

import type { AttemptView } from './attemptView';

/** A game's rules plus its display options. Each screen defines one as a constant. */
export type RoomGame<S, R extends { readonly state: S } = { readonly state: S }> = GameRules<S, R> & {
  /** Games on ticks: the least time between two renders of the board, unless `drawKey` changes. Default 0. */
  readonly drawEveryMs?: number;
  readonly drawKey?: (state: S) => string;
  /** Delay between an end by the game's rules and the game-over sheet. The score is submitted without delay. */
  readonly sheetDelayMs?: number;
  /** An end by the game's rules plays its cue without the heavy haptic. */
  readonly isEndGentle?: boolean;
};

/** What a mounted screen passes to its room through `useRoomParts`. */
export type RoomParts<S, R> = {
  /** A how-to-play card covers the board, which pauses the clock, the countdown and the game. */
  readonly isHelpOpen?: boolean;
  /** Called with every new board, whether or not it causes a render. Write shared values here. */
  onBoard?(state: S): void;
  /** Milliseconds of one tick, for slow motion. */
  tickMs?(): number;
  /** Called before a batch of ticks; input passed to `hold` here applies to that batch. */
  beforeTicks?(ticks: number): void;
  /** Called with the result of a batch of ticks, for sounds and effects. */
  onTicks?(result: R, at: number): void;
};

export type AwardListener = (kind: BoosterKind, displayLevel: number) => void;

export type RoomView<S> = {
  /** The board to draw. It may lag behind the game, so event handlers must use `live()`. */
  readonly state: S;
  readonly attempt: AttemptView;
  readonly endReason: string | null;
  /** The run's last animation is over and the game-over sheet should be open. */
  readonly isSheetDue: boolean;
  /** The countdown's current number; play opens at 0. */
  readonly count: number;
  /** The screen has focus and no help card is open. */
  readonly isAttended: boolean;
  readonly isPlaying: boolean;
  readonly isInBackground: boolean;
  /** Increases with each "play again". Screens reset their per-round state when it changes. */
  readonly round: number;
  /** The exception that stopped the game, if any. */
  readonly fault: Error | null;
};
