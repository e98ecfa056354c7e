import { useSharedValue } from 'react-native-reanimated';

import { useFinger } from '@/games/physics/useFinger';

import { type BoardPoint, PIVOT } from './engine';

/** Where the frog looks: radians in screen axes, and the distance of the point in board units. */
export type Aim = { readonly angle: number; readonly reach: number };

type Options = {
  readonly side: number;
  /** Checked at each touch, so lifting the finger after the game has ended fires nothing. */
  isEnabled(): boolean;
  /** Called when a finger touches the stage and when it leaves. */
  onAiming(isAiming: boolean): void;
  onFire(point: BoardPoint): void;
};

/** A keyboard has no point to aim at, so it aims at the middle turn of the spiral. */
const UPRIGHT: Aim = { angle: -Math.PI / 2, reach: 0.33 };

/** Drag to aim, lift to shoot; a bare tap shoots too. A touch that the system takes away does not. */
export function useAimInput({ side, isEnabled, onAiming, onFire }: Options) {
  const aim = useSharedValue(UPRIGHT);

  function follow(x: number, y: number): void {
    if (!isEnabled()) return;
    const [du, dv] = [x / side - PIVOT.u, y / side - PIVOT.v];
    aim.set({ angle: Math.atan2(dv, du), reach: Math.hypot(du, dv) });
    onAiming(true);
  }

  const gesture = useFinger({
    onMove: follow,
    onLift(x, y) {
      if (isEnabled()) onFire({ u: x / side, v: y / side });
    },
    onGone: () => onAiming(false),
  });

  return {
    aim,
    gesture,
    nudgeAim: (by: number) => aim.set({ ...UPRIGHT, angle: aim.get().angle + by }),
    fireAtAim(): void {
      const { angle, reach } = aim.get();
      onFire({ u: PIVOT.u + reach * Math.cos(angle), v: PIVOT.v + reach * Math.sin(angle) });
    },
  };
}
