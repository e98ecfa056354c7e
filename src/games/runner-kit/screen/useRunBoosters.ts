/*
 * Lets a player use a booster in the middle of a run. `fire` spends one from the inventory, hands
 * the room the state that the game's own boost function returns, and announces it with a text, a
 * sound and a haptic.
 */
import { haptic } from '@/platform/haptics';
import type { BoosterKind } from '@/play/progress/boosters';
import { useBoosters } from '@/play/progress/useBoosters';
import { SoundService } from '@/play/sound/SoundService';

import { SHIELD_COLOR, type Spot } from './useRunEffects';
import type { Run, RunState } from './useRunRoom';

/**
 * `op` is the action that goes to `room.play`. It can differ from the kind: `slowTime` is played
 * as 'slow'.
 */
const BOOSTS = {
  shield: { op: 'shield', text: 'Shield ready', color: SHIELD_COLOR, fontSize: 20 },
  magnet: { op: 'magnet', text: 'Magnet!', color: '#FFB454', fontSize: 22 },
  slowTime: { op: 'slow', text: 'Slow-Mo!', color: '#8AD0FF', fontSize: 22 },
} as const;

type RunBooster = keyof typeof BOOSTS;

/** The props of a runner's `BoosterTray`. `boosts` are the engine's functions; each use is announced `at`. */
export function useRunBoosters<S extends RunState, R extends { readonly state: S }>(
  { room, effects }: Run<S, R>,
  boosts: Partial<Record<RunBooster, (state: S) => S>>,
  at: Spot,
) {
  const { kinds, inventory, spend } = useBoosters(room, () => {
    SoundService.play('powerup', { volume: 0.5 });
    haptic('light');
  });

  function fire(kind: BoosterKind): void {
    if (!isRunBooster(kind)) return;
    const boost = boosts[kind];
    // The order matters: a kind that this runner has no function for returns before `spend`, so it
    // costs nothing.
    if (!boost || !spend(kind)) return;
    const { op, text, color, fontSize } = BOOSTS[kind];
    room.play(boost(room.live()), op);
    effects.float(at, text, color, fontSize);
    SoundService.play('powerup', { volume: 0.45 });
    haptic('medium');
  }

  // Arming fires at once, so no booster is ever left armed.
  return { kinds, inventory, armed: null, onArm: fire, onFire: fire, disabled: !room.isPlaying };
}

function isRunBooster(kind: BoosterKind): kind is RunBooster {
  return kind in BOOSTS;
}
