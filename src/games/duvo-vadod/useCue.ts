import { useEffect, useEffectEvent, useState } from 'react';
import { useSharedValue, withDelay, withTiming } from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';
import { useBoard } from '@/play/attempt/useGameRoom';

import { createCueAim } from './cueAim';
import { type AimPrediction, canStrike, cueBall, predictAim, strike } from './engine';
import type { PoolRoom } from './poolGame';

/** What the stick and the aim lines show, in table units. */
export type Sight = AimPrediction & { readonly x: number; readonly y: number; readonly angle: number };

export type Cue = ReturnType<typeof useCue>;

const MIN_SHOT_POWER = 0.05;
const STICK_MS = { back: 160, fadeIn: 200, refused: 140, thrust: 70, linger: 40, fadeOut: 140 } as const;
const NO_LINES: AimPrediction = { segments: [], ghost: null, objectLine: null };

/** Aim, power and the strike. Everything that a finger moves goes to shared values, so aiming renders nothing. */
export function useCue(
  room: PoolRoom,
  onStrike: (at: { readonly x: number; readonly y: number }, power: number) => void,
) {
  const { canPlay, live, play, round } = room;
  const [aim] = useState(createCueAim);
  const sight = useSharedValue<Sight>({ ...NO_LINES, x: 0, y: 0, angle: 0 });
  const power = useSharedValue(0);
  const fineAim = useSharedValue(0);
  /** From the stick's rest (0) back to full power (1), or forward to the ball (-1). */
  const stickPull = useSharedValue(0);
  const stickOpacity = useSharedValue(0);
  const isAimReady = useBoard(room, canStrike) && room.isPlaying;

  const mayStrike = () => canPlay() && canStrike(live());

  function showAim(): void {
    fineAim.set(aim.fineAim());
    const cue = cueBall(live());
    if (!cue || !mayStrike()) return;
    const angle = aim.shotAngle();
    sight.set({ ...predictAim(live(), angle), x: cue.x, y: cue.y, angle });
  }

  function hideLines(): void {
    sight.set({ ...sight.get(), ...NO_LINES });
  }

  function setPower(value: number): void {
    aim.setPower(value);
    power.set(aim.power());
  }

  const onAimReady = useEffectEvent((isReady: boolean) => {
    if (isReady) {
      aim.autoAim(live(), round);
      showAim();
      stickPull.set(withTiming(aim.power(), { duration: STICK_MS.back }));
      stickOpacity.set(withTiming(1, { duration: STICK_MS.fadeIn }));
      return;
    }
    hideLines();
    // After a strike the stick fades by itself, once its thrust has been seen.
    if (canPlay()) return;
    stickOpacity.set(0);
    setPower(0);
  });
  useEffect(() => onAimReady(isAimReady), [isAimReady]);
  useEffect(() => () => cancelAll(stickPull, stickOpacity), [stickPull, stickOpacity]);

  /** Releases the power without striking, for example when the system cancels the touch. */
  function dropPower(): void {
    setPower(0);
    if (mayStrike()) stickPull.set(withTiming(0, { duration: STICK_MS.refused }));
  }

  /** Input counts only while play is open. */
  const aimed =
    <Args extends unknown[]>(change: (...args: Args) => void) =>
    (...args: Args) => {
      if (!canPlay()) return;
      change(...args);
      showAim();
    };

  return {
    sight,
    power,
    fineAim,
    stickPull,
    stickOpacity,
    aimAt: aimed((x: number, y: number) => aim.aimAt(live(), x, y)),
    turn: aimed(aim.turn),
    setFineAim: aimed(aim.setFineAim),
    nudgeFineAim: aimed((by: number) => aim.setFineAim(aim.fineAim() + by)),
    pullPower(value: number): void {
      if (!canPlay()) return;
      setPower(value);
      if (mayStrike()) stickPull.set(aim.power());
    },
    dropPower,
    takeShot(): void {
      const taken = aim.power();
      const cue = cueBall(live());
      if (!cue || !mayStrike() || taken < MIN_SHOT_POWER) return dropPower();
      setPower(0);
      hideLines();
      stickPull.set(withTiming(-1, { duration: STICK_MS.thrust }));
      stickOpacity.set(withDelay(STICK_MS.thrust + STICK_MS.linger, withTiming(0, { duration: STICK_MS.fadeOut })));
      const angle = aim.shotAngle();
      play(strike(live(), angle, taken), 'strike', angle, taken);
      onStrike(cue, taken);
    },
  };
}
