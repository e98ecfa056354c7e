import type { LoggedAction } from '@/games/seeded/gameRules';
import { haptic } from '@/platform/haptics';
import { SoundService } from '@/play/sound/SoundService';

export type MoveRoom<S> = {
  canPlay(): boolean;
  live(): S;
  play(next: S, ...action: LoggedAction): void;
};

/** Plays a move at once. False outside play and when the engine refuses it: then nothing is logged. */
export function playMove<S>(room: MoveRoom<S>, move: (state: S) => S, ...action: LoggedAction): boolean {
  if (!room.canPlay()) return false;
  const before = room.live();
  const next = move(before);
  if (next !== before) room.play(next, ...action);
  return next !== before;
}

/** Plays the sound and haptic of an accepted move. */
export function swish(volume: number, strength: 'light' | 'medium' = 'light'): void {
  SoundService.play('swap', { volume });
  haptic(strength);
}

/** The jump and the slide of a runner on lanes. */
export function verticalMoves<S>(room: MoveRoom<S>, jump: (state: S) => S, slide: (state: S) => S) {
  return {
    jump(): void {
      if (playMove(room, jump, 'jump')) swish(0.5);
    },
    slide(): void {
      if (playMove(room, slide, 'slide')) haptic('light');
    },
  };
}
