import { type MoveRoom, playMove, swish } from '@/games/runner-kit/screen/playMove';
import { haptic } from '@/platform/haptics';

import { jump, type JungleDashState, setDuck } from './engine';

export type InputRoom = MoveRoom<JungleDashState> & { release(next: JungleDashState, op: string, on: 0): void };

export type JungleInput = ReturnType<typeof createJungleInput>;

/** Points of vertical travel. */
const SWIPE_MIN = 22;

/** What fingers and keys do to a run. */
export function createJungleInput(room: InputRoom) {
  function leap(): void {
    if (playMove(room, jump, 'jump')) swish(0.5);
  }

  /** Holds a duck for one input source. It releases only a duck that it began, because even a tap ends a long press. */
  function duckHolder() {
    let isHolding = false;
    return {
      press(): void {
        if (!playMove(room, (state) => setDuck(state, true), 'duck', 1)) return;
        isHolding = true;
        haptic('light');
      },
      letGo(): void {
        const standing = isHolding ? setDuck(room.live(), false) : room.live();
        isHolding = false;
        if (standing !== room.live()) room.release(standing, 'duck', 0);
      },
    };
  }

  /** One swipe for each drag; a downward one ducks until the finger lifts. */
  function startDrag() {
    const duck = duckHolder();
    let hasSwiped = false;
    return {
      move(_dx: number, dy: number): void {
        if (hasSwiped || Math.abs(dy) < SWIPE_MIN) return;
        hasSwiped = true;
        if (dy < 0) leap();
        else duck.press();
      },
      end: duck.letGo,
    };
  }

  return { leap, longPress: duckHolder(), key: duckHolder(), startDrag };
}
