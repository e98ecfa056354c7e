/*
 * Turns the dock's actions and the keyboard into changes of the room's state. Each action reads
 * the live state, asks the engine for the next one and hands it to `hold` or `play`. The key table
 * reuses these actions and adds trigger and turning from the look input, so keys and touch follow
 * the same path.
 */
import { haptic } from '@/platform/haptics';
import type { Room } from '@/play/attempt/useGameRoom';
import { SoundService } from '@/play/sound/SoundService';

import { type OutpostState, radians, setCover, startReload, throwGrenade } from './engine';
import type { LookInput } from './lookInput';

export type OutpostActions = ReturnType<typeof outpostActions>;

const KEY_TURN_RAD = radians(2.5);

/** The actions behind the dock's chips and their keyboard shortcuts. */
export function outpostActions({
  canPlay,
  live,
  hold,
  play,
}: Pick<Room<OutpostState>, 'canPlay' | 'live' | 'hold' | 'play'>) {
  return {
    toggleCover(): void {
      if (!canPlay()) return;
      haptic('light');
      hold(setCover(live(), !live().duck));
    },
    reload(): void {
      // Getting the same object back means that the engine refused the reload. Then there is no
      // haptic and no play is made; `grenade` follows the same rule.
      const next = startReload(live());
      if (!canPlay() || next === live()) return;
      haptic('light');
      play(next, 'reload');
    },
    grenade(): void {
      const next = throwGrenade(live());
      if (!canPlay() || next === live()) return;
      SoundService.play('swap', { volume: 0.5 });
      haptic('medium');
      play(next, 'grenade');
    },
  };
}

export function keyBindings({ toggleCover, reload, grenade }: OutpostActions, { turn, setTriggerOn }: LookInput) {
  // Only the turning keys repeat while held, 2.5 degrees each time. Repeating cover would flip it
  // back and forth.
  return [
    { keys: [' ', 'f'], action: () => setTriggerOn(true), onRelease: () => setTriggerOn(false), repeat: false },
    { keys: ['c', 'Control'], action: toggleCover, repeat: false },
    { keys: ['r'], action: reload, repeat: false },
    { keys: ['g'], action: grenade, repeat: false },
    { keys: ['ArrowLeft', 'a'], action: () => turn(-KEY_TURN_RAD, 0), repeat: true },
    { keys: ['ArrowRight', 'd'], action: () => turn(KEY_TURN_RAD, 0), repeat: true },
    { keys: ['ArrowUp', 'w'], action: () => turn(0, KEY_TURN_RAD), repeat: true },
    { keys: ['ArrowDown', 's'], action: () => turn(0, -KEY_TURN_RAD), repeat: true },
  ];
}
