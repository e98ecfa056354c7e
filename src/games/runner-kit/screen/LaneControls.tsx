import { useState } from 'react';

import { tapAction } from '@/games/runner-kit/swipes';
import { windowWidth } from '@/platform/windowSize';
import { type Drag, trackPan } from '@/play/kit/trackPan';
import { useKeyboardControls } from '@/play/kit/useKeyboardControls';

import { act, type DragRules, type LaneMoves, readLaneDrag } from './laneDrag';
import { TouchLayer } from './TouchLayer';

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
  // Made once: a render in the middle of a drag must not forget what the drag has done.
  const [pan] = useState(() => trackPan(PAN_FROM_PT, (x) => readTouch(x, rules, moves)));
  useKeyboardControls({
    enabled: isPlaying,
    bindings: [
      { keys: ['ArrowLeft', 'a', 'KeyA'], action: () => moves.step(-1), repeat: false },
      { keys: ['ArrowRight', 'd', 'KeyD'], action: () => moves.step(1), repeat: false },
      { keys: ['ArrowUp', 'w', 'KeyW', 'Space', ' '], action: moves.jump, repeat: false },
      { keys: ['ArrowDown', 's', 'KeyS'], action: moves.slide, repeat: false },
    ],
  });
  return <TouchLayer gesture={pan} />;
}

/** A tap recogniser would take two thumbs for one tap, and its tap would end the touch of a thumb that rests. */
function readTouch(x: number, rules: DragRules, moves: LaneMoves): Drag {
  return {
    ...readLaneDrag(rules, moves),
    tap(heldMs) {
      if (heldMs <= TAP_MAX_MS) act(moves, tapAction(x, windowWidth()));
    },
  };
}
