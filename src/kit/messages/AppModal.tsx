import { useContext, useState, type ReactNode } from 'react';
import { Modal, Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { AboveKeyboard } from '@/kit/controls/AboveKeyboard';
import { ModalShownContext } from '@/kit/controls/FocusInput';
import { useIsInFront } from '@/kit/data/useIsInFront';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { DoubleTapShield, useDoubleTapShield } from './DoubleTapShield';

type Props = {
  readonly visible: boolean;
  /** What the dialog is called when it is read out. */
  readonly label: string;
  readonly onRequestClose: () => void;
  readonly children: ReactNode;
};

/**
 * A named layer over the whole display, system bars included. The back button calls `onRequestClose`. It shows only while
 * its screen is in front.
 */
export function AppModal({ label, visible: isOpen, onRequestClose, children }: Props) {
  const visible = useIsInFront() && isOpen;
  const [isShown, setShown] = useState(false);
  if (isShown && !visible) setShown(false);
  useDoubleTapShield(visible);
  return (
    <Modal
      visible={visible}
      onRequestClose={onRequestClose}
      onShow={() => setShown(true)}
      aria-label={label}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="fade"
      supportedOrientations={['portrait', 'landscape-left', 'landscape-right']}
    >
      <ModalShownContext value={isShown}>{children}</ModalShownContext>
      <DoubleTapShield />
    </Modal>
  );
}

type BackdropProps = {
  readonly onPress?: () => void;
  readonly closeLabel?: string;
  /** Places the children. */
  readonly style: StyleProp<ViewStyle>;
  readonly children: ReactNode;
};

/** Dims the screen behind a sheet or a dialog, and keeps it below the status bar and above the keyboard. */
export function Backdrop({ onPress, closeLabel = 'Close', style, children }: BackdropProps) {
  const { colors } = useAppTheme();
  const paddingTop = useContext(SafeAreaInsetsContext)?.top;
  return (
    <AboveKeyboard style={[styles.fill, { backgroundColor: colors.modalBackdrop, paddingTop }, style]}>
      {onPress ? <Pressable role="button" aria-label={closeLabel} onPress={onPress} style={styles.outside} /> : null}
      {children}
    </AboveKeyboard>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1, alignItems: 'center' },
  // Without a zero outline, a browser draws a focus ring around the whole window.
  outside: { ...StyleSheet.absoluteFill, outlineStyle: 'solid', outlineWidth: 0 },
});
