import { useIsFocused } from 'expo-router';
import { Modal } from 'react-native';

import { GameOverSheet, type SheetProps } from './GameOverSheet';
import { useGameExit } from './roomContext';

type Props = Omit<SheetProps, 'exit'> & { readonly visible: boolean };

/** Opens the sheet at the end of a run, over everything. The room has sent the score by then. */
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
