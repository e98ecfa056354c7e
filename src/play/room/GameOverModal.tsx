import { AppModal } from '@/kit/messages/AppModal';
import { PressShield } from '@/kit/messages/DoubleTapShield';

import { GameOverSheet, type SheetProps } from './GameOverSheet';
import { useGameExit } from './roomContext';
import { useHasLasted } from './useHasLasted';

type Props = Omit<SheetProps, 'exit'> & { readonly visible: boolean };

/**
 * How long the sheet takes no press and no Back. It slides up under a finger that may still be playing, so the player
 * must have had time to see the result.
 */
const HOLD_MS = 700;

/** Shows the game-over sheet in a modal. It sends nothing by itself: the room has already submitted the score. */
export function GameOverModal({ visible, ...rest }: Props) {
  const exit = useGameExit();
  const isSeen = useHasLasted(visible, HOLD_MS);

  return (
    <AppModal label="Game over" onRequestClose={() => isSeen && exit()} visible={visible}>
      {visible ? <GameOverSheet {...rest} exit={exit} /> : null}
      {isSeen ? null : <PressShield />}
    </AppModal>
  );
}
