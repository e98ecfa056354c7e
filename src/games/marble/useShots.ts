/*
 * Turns the player's input into engine moves and hands each resulting state to the room, with
 * sound, haptics and stage effects alongside. Each move starts from the state that `live()`
 * returns, and the engine settles a shot's whole outcome before its flight is animated. A booster
 * is spent before its state is played, so a refused spend leaves the board as it was.
 */
import { useEffect } from 'react';
import { Easing, useSharedValue, withTiming } from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';
import { haptic } from '@/platform/haptics';
import type { BoosterKind } from '@/play/progress/boosters';
import { useBoosters } from '@/play/progress/useBoosters';
import { SoundService } from '@/play/sound/SoundService';

import { type BoardPoint, boosterBlast, boosterColorSwap, boosterSlow, fire, PIVOT, swap } from './engine';
import { flightOf } from './flightOf';
import { announce, blastEffects, landingEffects, type Stage } from './marbleEffects';
import type { MarbleRoom } from './marbleGame';

export type Shots = ReturnType<typeof useShots>;

const FADE_MS = 60;

/** The player's moves: shots, the Next chip and the three boosters, and the marble in flight. */
export function useShots(room: MarbleRoom, stage: Stage) {
  const { canPlay, live, play, playLate } = room;
  const boosters = useBoosters(room, () => SoundService.play('win', { volume: 0.4 }));
  const shot = useSharedValue({ target: PIVOT, color: 0 });
  const progress = useSharedValue(0);
  const opacity = useSharedValue(0);
  useEffect(() => () => cancelAll(progress, opacity), [progress, opacity]);

  function shoot(aim: BoardPoint): void {
    // Kept for the flight: `fire` returns a new state in which the next marble is already loaded,
    // so the colour in the air must come from the old one.
    const before = live();
    const result = fire(before, aim.u, aim.v);
    const { target, ms } = flightOf(result, aim);
    shot.set({ target, color: before.current });
    opacity.set(1);
    // Progress rests at 1 after a finished flight, so without this reset the next marble would
    // have no distance left to animate.
    progress.set(0);
    progress.set(withTiming(1, { duration: ms, easing: Easing.linear }));
    SoundService.play('button', { rate: 1.1 });
    stage.holdPose('aim', 220);

    // Shared by both endings: a dropped flight only fades the marble, while a landing also plays
    // the effects.
    const fade = () => opacity.set(withTiming(0, { duration: FADE_MS }));
    const land = () => {
      fade();
      landingEffects(stage, result);
    };
    // A shot that pops marbles shows at once. Any other shot is animated in flight before it joins the chain.
    if (result.cleared > 0) {
      play(result.state, 'fire', aim.u, aim.v);
      // The marble starts fading at once here, although its flight animation is still running.
      land();
    } else {
      playLate(result.state, ['fire', aim.u, aim.v], {
        frames: [{ state: before, ms }],
        onShown: land,
        onDropped: fade,
      });
    }
  }

  function blast({ u, v }: BoardPoint): void {
    const result = boosterBlast(live(), u, v);
    // A blast that would clear nothing costs nothing: the booster stays armed and unspent for
    // another try.
    if (result.cleared <= 0) return haptic('light');
    boosters.disarm();
    if (!boosters.spend('blast')) return;
    play(result.state, 'blast', u, v);
    blastEffects(stage, result);
  }

  return {
    boosters,
    projectile: { shot, progress, opacity },
    fireAt(point: BoardPoint): void {
      if (!canPlay()) return;
      if (boosters.latestArmed() === 'blast') blast(point);
      else shoot(point);
    },
    swapNext(): void {
      if (!canPlay()) return;
      play(swap(live()), 'swap');
      SoundService.play('swap');
      haptic('light');
    },
    /** The two boosters that act at once. */
    fireBooster(kind: BoosterKind): void {
      if (!boosters.spend(kind)) return;
      if (kind === 'slowTime') {
        play(boosterSlow(live()), 'slow');
        SoundService.play('win', { volume: 0.4 });
        haptic('medium');
        announce(stage, 'Slow-Mo!', -0.1, stage.colors.jungleCyan, 22);
      } else {
        // Any kind other than `slowTime` takes this branch, so a further instant booster needs its
        // own case.
        play(boosterColorSwap(live()), 'colorswap');
        SoundService.play('swap');
        haptic('light');
        announce(stage, 'Swapped!', -0.1, stage.colors.cta, 20);
      }
    },
  };
}
