import { useState } from 'react';
import { Gesture, type PanGesture } from 'react-native-gesture-handler';

import { tapAction } from '@/games/runner-kit/swipes';
import { useKeyboardControls } from '@/play/kit/useKeyboardControls';

import { act, type DragRules, type LaneMoves, readLaneDrag } from './laneDrag';
import { TouchLayer } from './TouchLayer';
import { trackPan } from './trackPan';
import { useRunWindow } from './useRunWindow';

type Props = {
  readonly isPlaying: boolean;
  readonly rules: DragRules;
  /** Each move checks for itself whether input is allowed. */
  readonly moves: LaneMoves;
};

const PAN_FROM_PT = 8;
const TAP_MAX_MS = 220;

/** Swipes, taps and keys of a runner on three lanes. */
export function LaneControls({ isPlaying, rules, moves }: Props) {
  const { width } = useRunWindow();
  // Made once: a render in the middle of a drag must not forget what the drag has done.
  const [pan] = useState(() => trackPan(PAN_FROM_PT, () => readLaneDrag(rules, moves)));
  useKeyboardControls({
    enabled: isPlaying,
    bindings: [
      { keys: ['ArrowLeft', 'a', 'KeyA'], action: () => moves.step(-1), repeat: false },
      { keys: ['ArrowRight', 'd', 'KeyD'], action: () => moves.step(1), repeat: false },
      { keys: ['ArrowUp', 'w', 'KeyW', 'Space', ' '], action: moves.jump, repeat: false },
      { keys: ['ArrowDown', 's', 'KeyS'], action: moves.slide, repeat: false },
    ],
  });
  return <TouchLayer gesture={raceWithTap(pan, width, moves)} />;
}

function raceWithTap(pan: PanGesture, width: number, moves: LaneMoves) {
  const tap = Gesture.Tap()
    .maxDuration(TAP_MAX_MS)
    // The pan ends a tap that moves, but not while another thumb already drags.
    .maxDistance(PAN_FROM_PT)
    .runOnJS(true)
    .onEnd(({ x }, isTap) => {
      if (isTap) act(moves, tapAction(x, width));
    });
  return Gesture.Race(pan, tap);
}
