import { useIsFocused } from 'expo-router';
import { Modal } from 'react-native';

import { GameOverSheet, type SheetProps } from './GameOverSheet';
import { useGameExit } from './roomContext';

type Props = Omit<SheetProps, 'exit'> & { readonly visible: boolean };

/** Shows the game-over sheet in a modal. It sends nothing by itself: the room has already submitted the score. */
export function GameOverModal({ visible, ...rest }: Props) {
  const isOpen = useIsFocused() && visible;
  const exit = useGameExit();

  return (
    <Modal
      aria-label="Game over"
      animationType="none"
      navigationBarTranslucent
      onRequestClose={exit}
      statusBarTranslucent
      supportedOrientations={['portrait', 'landscape-left', 'landscape-right']}
      transparent
      visible={isOpen}
    >
      {isOpen ? <GameOverSheet {...rest} exit={exit} /> : null}
    </Modal>
  );
}
