/*
 * Turns taps and keys on the tubes into engine calls and shows their results. With nothing
 * selected a tap picks a tube up; with one selected it asks the engine for a pour. An accepted
 * pour goes to the room with timed frames, and a refused one moves the selection to the tapped
 * tube. Undo and restart share one path without frames.
 */
import { useState } from 'react';

import { useStableHandler } from '@/kit/controls/useStableHandler';
import { haptic } from '@/platform/haptics';
import type { Room } from '@/play/attempt/useGameRoom';
import { useRoundState } from '@/play/attempt/useRoundState';
import { useKeyboardControls } from '@/play/kit/useKeyboardControls';
import { SoundService } from '@/play/sound/SoundService';

import { celebratePour, type Stage } from './celebratePour';
import { pour, type PourOutcome, restartBoard, undo, type WaterSortState } from './engine';
import { POUR_MS } from './pourTimes';
import { type PourPath, pourPath } from './rackLayout';

export type ShownPour = PourPath & { readonly colour: number };

/**
 * The position is the tube's index, so '1' taps tube 0 and '0' taps tube 9.
 */
const TUBE_KEYS = ['1', '2', '3', '4', '5', '6', '7', '8', '9', '0'];

/**
 * Handles picking up, pouring and undoing. A pour counts at the tap; the room refuses other moves while it animates.
 */
export function useWaterMoves({ round, isPlaying, canPlay, live, play, playLate }: Room<WaterSortState>, stage: Stage) {
  const [selected, setSelected, latestSelected] = useRoundState<number | null>(round, null);
  const [isStuck, setStuck] = useRoundState(round, false);
  const [shownPour, setShownPour] = useState<ShownPour | null>(null);

  const pickUp = (tube: number) => {
    const hasLayers = (live().tubes[tube]?.length ?? 0) > 0;
    setSelected(hasLayers ? tube : null);
    if (hasLayers) SoundService.play('tileTap');
    return hasLayers;
  };

  const show = (outcome: PourOutcome, from: number, to: number) => {
    // Must be read before playLate: the pour counts at once, while the frames still need the board
    // as it was.
    const before = live();
    const arrive = () => {
      celebratePour(outcome, to, stage);
      setStuck(outcome.stuck);
    };
    setSelected(null);
    setShownPour({ ...pourPath(stage.layout, from, to), colour: outcome.colour });
    SoundService.play('swap', { volume: 0.4 });
    // The old board stays for the tilt. The celebration and the stuck flag wait for the second
    // frame, so they don't run ahead of the layers on screen.
    playLate(outcome.state, ['pour', from, to], {
      frames: [
        { state: before, ms: POUR_MS.tilt },
        {
          state: outcome.solved ? solvedBoard(before, outcome, from, to) : outcome.state,
          ms: POUR_MS.hold + POUR_MS.back,
          onShow: arrive,
        },
      ],
      onShown: () => setShownPour(null),
      onDropped: () => setShownPour(null),
    });
  };

  const tap = (tube: number) => {
    // Ten keys are bound whatever the board's size, so a key can name a tube that isn't there.
    if (!canPlay() || tube >= live().tubes.length) return;
    const from = latestSelected();
    if (tube === from) return setSelected(null);
    if (from === null) return pickUp(tube) ? haptic('light') : undefined;
    const outcome = pour(live(), from, tube);
    if (outcome.accepted) return show(outcome, from, tube);
    haptic('light');
    pickUp(tube);
  };

  // Builds the handler for undo or restart. Both answer with applied false when they change
  // nothing, for example an undo with none left, and then the selection stays and no sound plays.
  const takeBack = (change: typeof undo, op: 'undo' | 'restart', cue: 'powerup' | 'button') => () => {
    const result = canPlay() ? change(live()) : null;
    if (!result?.applied) return;
    play(result.state, op);
    setSelected(null);
    setStuck(false);
    SoundService.play(cue);
    haptic('medium');
  };
  const undoPour = takeBack(undo, 'undo', 'powerup');
  const restart = takeBack(restartBoard, 'restart', 'button');

  useKeyboardControls({
    enabled: isPlaying,
    bindings: [
      ...TUBE_KEYS.map((key, tube) => ({ keys: [key], action: () => tap(tube), repeat: false })),
      { keys: ['Escape', 'Esc'], action: () => setSelected(null), repeat: false },
      { keys: ['u'], action: undoPour, repeat: false },
      { keys: ['r'], action: restart, repeat: false },
    ],
  });

  return { selected, isStuck, shownPour, tap: useStableHandler(tap), undoPour, restart };
}

/** The engine has dealt the next board already; the solved one stays in sight until its last tube is back in place. */
function solvedBoard(before: WaterSortState, { state, count }: PourOutcome, from: number, to: number): WaterSortState {
  // A pour that solves the board must empty its source, which can't be complete after losing
  // layers. For example, [2] onto [2, 2, 2] has count 1 and leaves [] and [2, 2, 2, 2].
  const moved = before.tubes[from]?.slice(-count) ?? [];
  return {
    ...before,
    score: state.score,
    undos: state.undos,
    tubes: before.tubes.map((tube, index) => (index === from ? [] : index === to ? [...tube, ...moved] : tube)),
    concealed: before.tubes.map(() => 0),
  };
}
