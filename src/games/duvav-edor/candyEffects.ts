import { cellCentre, type CellGrid } from '@/games/cellGrid';
import { haptic } from '@/platform/haptics';
import { grouped } from '@/play/kit/grouped';
import type { BoardEffects } from '@/play/kit/useBoardEffects';
import { SoundService } from '@/play/sound/SoundService';

import { dotColor } from './candies';
import type { CandyLinkState, LinkOutcome } from './engine';

export type Stage = BoardEffects & { readonly grid: CellGrid };

const BIG_CLEAR = 6;
const HUGE_CLEAR = 10;
const MOST_BURSTS = 3;

/** Plays the effects for an accepted link when the finger lifts. */
export function linkEffects(stage: Stage, { loop, levelFailed, kept = 0 }: LinkOutcome): void {
  const { cta } = stage.colors;
  if (levelFailed) {
    // In one line the longer text is wider than a phone's board.
    const keeps = kept > 0 ? `\nkept +${grouped(kept)}` : '';
    // A loop made with the last move shows its own text at the same place.
    announce(stage, `Level not finished${keeps} · try again`, cta, 20, loop ? 40 : -10);
    haptic('medium');
  }
  if (loop) {
    SoundService.play('combo', { rate: 1.4 });
    announce(stage, 'LOOP!', cta, 30, -10);
  }
}

/** Plays the effects for a frame in which candies pop. */
export function clearEffects({ juice, shake, colors, grid }: Stage, { tiles }: CandyLinkState): void {
  const going = tiles.filter(({ clearing }) => clearing);
  if (going.length === 0) return;
  const isBig = going.length >= BIG_CLEAR;
  SoundService.play(isBig ? 'matchClear2' : 'pop', { rate: Math.min(1.6, 1 + 0.05 * going.length) });
  haptic(isBig ? 'heavy' : 'medium');
  if (isBig) shake(going.length >= HUGE_CLEAR ? 'heavy' : 'light');
  const bursts = Math.min(MOST_BURSTS, going.length);
  const count = Math.floor((isBig ? 48 : 28) / bursts);
  for (let i = 0; i < bursts; i += 1) {
    const candy = going[Math.floor((i * going.length) / bursts)];
    if (candy) juice.current?.burst(...cellCentre(grid, candy), { colors: [dotColor(candy.color, colors)], count });
  }
}

export function levelEffects(stage: Stage, { level, levelBonus }: LinkOutcome): void {
  SoundService.play('win', { volume: 0.5 });
  haptic('heavy');
  announce(stage, `Level ${level + 1}!`, stage.colors.cta, 30, -16);
  if (levelBonus > 0) announce(stage, `+${levelBonus} bonus`, stage.colors.warning, 22, 28);
}

export function announceShuffle(stage: Stage): void {
  announce(stage, 'Shuffle!', stage.colors.accentBlue, 22, 0);
}

function announce({ juice, grid }: Stage, text: string, color: string, fontSize: number, belowMiddle: number): void {
  juice.current?.float(grid.width / 2, grid.height / 2 + belowMiddle, text, { color, fontSize });
}
