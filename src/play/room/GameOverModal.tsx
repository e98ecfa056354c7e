import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { Modal } from 'react-native';

import { GameOverSheet, type SheetProps } from './GameOverSheet';
import { useGameExit } from './roomContext';

type Props = Omit<SheetProps, 'exit'> & { readonly visible: boolean };

/** Opens the sheet at the end of a run, over everything. A tournament run sends its score by itself. */
export function GameOverModal({ visible, isPractice, status, onSubmit, ...rest }: Props) {
  const isOpen = useIsFocused() && visible;
  const exit = useGameExit();

  const submit = useEffectEvent(() => onSubmit?.());
  const mustSubmit = visible && !isPractice && status === 'idle' && onSubmit !== undefined;
  useEffect(() => {
    if (mustSubmit) submit();
  }, [mustSubmit]);

  return (
    <Modal
      animationType="none"
      navigationBarTranslucent
      onRequestClose={exit}
      statusBarTranslucent
      supportedOrientations={['portrait', 'landscape-left', 'landscape-right']}
      transparent
      visible={isOpen}
    >
      {isOpen ? (
        <GameOverSheet {...rest} exit={exit} isPractice={isPractice} onSubmit={onSubmit} status={status} />
      ) : null}
    </Modal>
  );
}
