import { useRef, useState } from 'react';

import { haptic } from '@/platform/haptics';
import type { JuiceOverlayHandle } from '@/play/kit/JuiceOverlay';
import { useScreenShake } from '@/play/kit/useScreenShake';
import { SoundService } from '@/play/sound/SoundService';

/** In points of the effects overlay. */
export type Spot = { readonly x: number; readonly y: number };

export type RunEffects = ReturnType<typeof useRunEffects>;

type LevelLook = { readonly color: string; readonly fontSize: number; readonly bonusSize: number };

export const BONUS_COLOR = '#FFE27A';
export const SHIELD_COLOR = '#57E0A8';

/** The sounds, shakes and floating texts that all three runners have. Each game says where they appear. */
export function useRunEffects() {
  const [juice, attachOverlay] = useState<JuiceOverlayHandle | null>(null);
  const { shake, style: shakeStyle } = useScreenShake();
  const wasFinalMinute = useRef(false);

  const float = ({ x, y }: Spot, text: string, color: string, fontSize: number) =>
    juice?.float(x, y, text, { color, fontSize, isBare: true });
  const starBurst = () => juice?.lottie('starBurst');

  return {
    /** The `ref` of the screen's `JuiceOverlay`. */
    attachOverlay,
    shakeStyle,
    shake,
    float,
    starBurst,
    burst: ({ x, y }: Spot, colors: readonly string[], count: number) => juice?.burst(x, y, { colors, count }),
    /** Call after every batch of ticks. Returns true for the batch that announces the final minute. */
    finalMinute(isIn: boolean, at: Spot): boolean {
      const begins = isIn && !wasFinalMinute.current;
      wasFinalMinute.current = isIn;
      if (begins) float(at, 'FINAL MINUTE!', '#FF7A7A', 28);
      return begins;
    },
    levelUp({ level, levelBonus }: { level: number; levelBonus: number }, at: Spot, look: LevelLook): void {
      SoundService.play('win', { volume: 0.5 });
      haptic('heavy');
      shake('light');
      starBurst();
      float(at, `LEVEL ${level + 1}!`, look.color, look.fontSize);
      if (levelBonus > 0)
        float({ x: at.x, y: at.y + look.fontSize + 2 }, `+${levelBonus}`, BONUS_COLOR, look.bonusSize);
    },
    shieldHit(at: Spot, fontSize: number): void {
      SoundService.play('powerup', { volume: 0.5 });
      shake('medium');
      haptic('heavy');
      float(at, 'Shield!', SHIELD_COLOR, fontSize);
    },
    milestone(): void {
      shake('medium');
      starBurst();
      SoundService.play('win');
    },
  };
}
