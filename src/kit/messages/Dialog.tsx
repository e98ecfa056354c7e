import type { ReactNode } from 'react';
import { KeyboardAvoidingView, Modal, Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly visible: boolean;
  /** The backdrop or the system back button was pressed; the owner decides whether the dialog closes. */
  readonly onRequestClose: () => void;
  /** Names the dialog, and stands at its top unless `hideTitle` is set. */
  readonly title: string;
  readonly hideTitle?: boolean;
  readonly maxWidth?: number;
  readonly children?: ReactNode;
};

/** A centred card over a dimmed screen, lifted above the keyboard. */
export function Dialog({ visible, onRequestClose, title, hideTitle, maxWidth = 420, children }: Props) {
  const { colors } = useAppTheme();
  return (
    <Modal
      visible={visible}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="fade"
      aria-label={title}
      onRequestClose={onRequestClose}
    >
      <KeyboardAvoidingView behavior="padding" style={[styles.backdrop, { backgroundColor: colors.modalBackdrop }]}>
        <Pressable role="button" aria-label="Close" onPress={onRequestClose} style={styles.outside} />
        <View style={[styles.card, { maxWidth, backgroundColor: colors.sheetSurface }]}>
          <ScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
            {hideTitle ? null : (
              <AppText variant="heading" header center>
                {title}
              </AppText>
            )}
            {children}
          </ScrollView>
        </View>
      </KeyboardAvoidingView>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: space.xl },
  // Without the empty outline a browser frames the whole window when the focus lands here.
  outside: { position: 'absolute', inset: 0, outlineStyle: 'solid', outlineWidth: 0 },
  card: { width: '100%', maxHeight: '90%', borderRadius: radius.sheet, overflow: 'hidden' },
  content: { padding: space.xl, gap: space.md },
});
