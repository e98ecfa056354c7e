import { useWindowDimensions } from 'react-native';

import { useIsTurned } from '@/kit/theme/useIsTurned';
import { GAME_SHELL_CONTROL_INSET, SIDE_SHARE } from '@/play/room/roomContext';

const MIN_FONT_SIZE = 22;
/** The width of a character of the score, as a share of its font size. */
const SCORE_CHARACTER = 0.6;
/** The best score's chip, in points: its icon and spacing, and each character. */
const BEST_CHIP = { frame: 46, character: 9 } as const;

/**
 * Shrinks a long score, so that it fits between the room's two buttons together with the best score, if one shows. On a
 * turned phone it fits the column beside the board, where the best score stands under it.
 */
export function useScoreFontSize(fullSize: number, scoreText: string, bestText: string): number {
  const { width } = useWindowDimensions();
  const isTurned = useIsTurned();
  const bestWidth = bestText ? BEST_CHIP.frame + BEST_CHIP.character * bestText.length : 0;
  const free = isTurned ? SIDE_SHARE * width - 16 : width - 2 * GAME_SHELL_CONTROL_INSET - bestWidth;
  return Math.min(fullSize, Math.max(MIN_FONT_SIZE, Math.floor(free / (SCORE_CHARACTER * scoreText.length))));
}
