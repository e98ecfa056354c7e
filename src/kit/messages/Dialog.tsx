import { useContext, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { AppText } from '@/kit/controls/AppText';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { AppModal, Backdrop } from './AppModal';

type Props = {
  readonly visible: boolean;
  /** The backdrop or the system back button was pressed. Without it, only the dialog's own buttons close it. */
  readonly onRequestClose?: () => void;
  /** Names the dialog, and stands at its top unless `hideTitle` is set. */
  readonly title: string;
  readonly hideTitle?: boolean;
  readonly maxWidth?: number;
  readonly children?: ReactNode;
};

/** A centred card over a dimmed screen, lifted above the keyboard. */
export function Dialog({ visible, onRequestClose, title, hideTitle, maxWidth = 420, children }: Props) {
  const { colors } = useAppTheme();
  const marginBottom = space.lg + (useContext(SafeAreaInsetsContext)?.bottom ?? 0);
  return (
    <AppModal visible={visible} label={title} onRequestClose={() => onRequestClose?.()}>
      <Backdrop onPress={onRequestClose} style={styles.backdrop}>
        <View style={[styles.card, { maxWidth, marginBottom, backgroundColor: colors.sheetSurface }]}>
          <ScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
            {hideTitle ? null : (
              <AppText variant="heading" header center>
                {title}
              </AppText>
            )}
            {children}
          </ScrollView>
        </View>
      </Backdrop>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  backdrop: { justifyContent: 'center', paddingHorizontal: space.xl },
  card: { width: '100%', flexShrink: 1, marginTop: space.lg, borderRadius: radius.sheet, overflow: 'hidden' },
  content: { padding: space.xl, gap: space.md },
});
