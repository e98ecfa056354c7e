import { useState } from 'react';
import { Gesture, type PanGesture, type PanGestureHandlerEventPayload } from 'react-native-gesture-handler';

import { tapAction } from '@/games/runner-kit/swipes';
import { useKeyboardControls } from '@/play/kit/useKeyboardControls';

import { act, type DragRules, type LaneMoves, readLaneDrag } from './laneDrag';
import { TouchLayer } from './TouchLayer';
import { useRunWindow } from './useRunWindow';

type Props = {
  readonly isPlaying: boolean;
  readonly rules: DragRules;
  /** They check for themselves whether play is open. */
  readonly moves: LaneMoves;
};

const PAN_FROM_PT = 8;
const TAP_MAX_MS = 220;

/** Swipes, taps and keys of a runner on three lanes. */
export function LaneControls({ isPlaying, rules, moves }: Props) {
  const { width } = useRunWindow();
  // Made once: a render in the middle of a drag must not forget what the drag has done.
  const [pan] = useState(() => lanePan(rules, moves));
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

function lanePan(rules: DragRules, moves: LaneMoves) {
  let drag = readLaneDrag(rules, moves);
  // The recogniser's own translation leaves out the travel before it recognised the pan, which would delay each swipe.
  let from = { x: 0, y: 0 };
  const follow = ({ absoluteX, absoluteY }: PanGestureHandlerEventPayload) =>
    drag.move(absoluteX - from.x, absoluteY - from.y);
  return Gesture.Pan()
    .minDistance(PAN_FROM_PT)
    .runOnJS(true)
    .onBegin(({ absoluteX, absoluteY }) => {
      from = { x: absoluteX, y: absoluteY };
      drag = readLaneDrag(rules, moves);
    })
    .onStart(follow)
    .onUpdate(follow)
    .onEnd(({ absoluteX, absoluteY, velocityX, velocityY }, isLifted) => {
      if (isLifted) drag.release(absoluteX - from.x, absoluteY - from.y, velocityX, velocityY);
    });
}

function raceWithTap(pan: PanGesture, width: number, moves: LaneMoves) {
  const tap = Gesture.Tap()
    .maxDuration(TAP_MAX_MS)
    .runOnJS(true)
    .onEnd(({ x }, isTap) => {
      if (isTap) act(moves, tapAction(x, width));
    });
  return Gesture.Race(pan, tap);
}
