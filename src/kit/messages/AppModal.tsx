import type { ReactNode } from 'react';
import { KeyboardAvoidingView, Modal, Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly visible: boolean;
  /** What the dialog is called when it is read out. */
  readonly label: string;
  readonly onRequestClose: () => void;
  readonly children: ReactNode;
};

/** A named layer over the whole display, system bars included. The back button calls `onRequestClose`. */
export function AppModal({ label, ...modal }: Props) {
  return (
    <Modal
      {...modal}
      aria-label={label}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="fade"
      supportedOrientations={['portrait', 'landscape-left', 'landscape-right']}
    />
  );
}

type BackdropProps = {
  readonly onPress?: () => void;
  readonly closeLabel?: string;
  /** Places the children. */
  readonly style: StyleProp<ViewStyle>;
  readonly children: ReactNode;
};

/** Dims the screen behind a sheet or a dialog, and keeps it above the keyboard. */
export function Backdrop({ onPress, closeLabel = 'Close', style, children }: BackdropProps) {
  const { colors } = useAppTheme();
  return (
    <KeyboardAvoidingView behavior="padding" style={[styles.fill, { backgroundColor: colors.modalBackdrop }, style]}>
      {onPress ? <Pressable role="button" aria-label={closeLabel} onPress={onPress} style={styles.outside} /> : null}
      {children}
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1, alignItems: 'center' },
  // Without a zero outline, a browser draws a focus ring around the whole window.
  outside: { ...StyleSheet.absoluteFill, outlineStyle: 'solid', outlineWidth: 0 },
});
