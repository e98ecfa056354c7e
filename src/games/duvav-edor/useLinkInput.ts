import { useState } from 'react';

import { cellAt, type CellGrid } from '@/games/cellGrid';
import { useFinger } from '@/games/physics/useFinger';
import type { Room } from '@/play/attempt/useGameRoom';
import { SoundService } from '@/play/sound/SoundService';

import type { CandyLinkState, Cell } from './engine';
import { beginLink, dragLink, type Link, NO_LINK } from './linkInput';

export type LinkInputOptions = {
  readonly room: Pick<Room<CandyLinkState>, 'canAim' | 'live'>;
  readonly grid: CellGrid;
  readonly onLink: (link: Link) => void;
  /** While a booster is armed, the finger draws no link, and picks the cell where it lifts. */
  readonly isArmed: () => boolean;
  readonly onTap: (cell: Cell) => void;
};

const SOUND_EVERY_MS = 45;

/** One finger over the board: the link that it is drawing, and the gesture that follows it. */
export function useLinkInput({ room: { canAim, live }, grid, onLink, isArmed, onTap }: LinkInputOptions) {
  const [link, setLink] = useState(NO_LINK);
  const [finger] = useState(() => createFinger(setLink));
  const gesture = useFinger({
    onMove(x, y) {
      finger.move(live(), canAim() && !isArmed() ? cellAt(grid, x, y) : null);
    },
    onLift(x, y) {
      const [cell, drawn] = [cellAt(grid, x, y), finger.link()];
      if (isArmed() && cell) onTap(cell);
      else if (drawn.path.length > 0) onLink(drawn);
    },
    onGone: finger.leave,
  });
  return { link, gesture };
}

/** Touches come faster than renders, so the newest link is kept outside React. */
function createFinger(show: (link: Link) => void) {
  let link: Link | null = null;
  let soundedAt = -Infinity;
  return {
    link: () => link ?? NO_LINK,
    move(state: CandyLinkState, cell: Cell | null): void {
      const before = link;
      link = before ? dragLink(state, before, cell) : beginLink(state, cell);
      if (link === before || link.path.length === 0) return;
      show(link);
      if (performance.now() - soundedAt < SOUND_EVERY_MS) return;
      soundedAt = performance.now();
      SoundService.play('pop', { volume: 0.22, rate: Math.min(1.9, 1 + Math.round(0.8 * link.path.length) / 10) });
    },
    leave(): void {
      link = null;
      show(NO_LINK);
    },
  };
}
