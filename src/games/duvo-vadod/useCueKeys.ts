/*
 * Maps keys to the cue's own controls. Holding space stores a start time, a timer turns the
 * elapsed time into power, and the release takes the shot.
 */
import { useEffect, useEffectEvent, useState } from 'react';

import { useKeyboardControls } from '@/play/kit/useKeyboardControls';

import type { Cue } from './useCue';

const KEYS = { turn: 0.02, fine: 0.04, fullPowerMs: 900, chargeStepMs: 16 } as const;

/** The cue on a keyboard: arrows aim, and the power rises for as long as the space bar is held. */
export function useCueKeys(cue: Cue, enabled: boolean): void {
  const [pressedAt, setPressedAt] = useState<number | null>(null);
  // Losing permission in mid-charge drops the start time, which also stops the timer; enabling
  // again does not resume the old charge.
  if (!enabled && pressedAt !== null) setPressedAt(null);

  // Power follows the clock, not the number of timer runs, so late runs do not slow it: 450 ms
  // gives 0.5.
  const charge = useEffectEvent((since: number) => cue.pullPower((performance.now() - since) / KEYS.fullPowerMs));
  useEffect(() => {
    if (pressedAt === null) return undefined;
    const timer = setInterval(() => charge(pressedAt), KEYS.chargeStepMs);
    return () => clearInterval(timer);
  }, [pressedAt]);

  useKeyboardControls({
    enabled,
    bindings: [
      { keys: ['ArrowLeft', 'a', 'KeyA'], action: () => cue.turn(-KEYS.turn), repeat: true },
      { keys: ['ArrowRight', 'd', 'KeyD'], action: () => cue.turn(KEYS.turn), repeat: true },
      { keys: ['ArrowUp', 'w', 'KeyW'], action: () => cue.nudgeFineAim(-KEYS.fine), repeat: true },
      { keys: ['ArrowDown', 's', 'KeyS'], action: () => cue.nudgeFineAim(KEYS.fine), repeat: true },
      {
        keys: ['Space', ' '],
        // A repeated action would reset the start time and restart the charge.
        action: () => setPressedAt(performance.now()),
        repeat: false,
        onRelease() {
          setPressedAt(null);
          cue.takeShot();
        },
      },
    ],
  });
}
