import { useContext, type ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  Modal,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { APP_MAX_SCREEN_WIDTH } from '@/core/constants';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly visible: boolean;
  /** Backdrop or system back; the owner decides whether the sheet goes. */
  readonly onRequestClose: () => void;
  /** What the backdrop is called when it is read out. */
  readonly closeLabel?: string;
  readonly title?: string;
  readonly header?: ReactNode;
  readonly footer?: ReactNode;
  readonly children?: ReactNode;
  readonly maxWidth?: number;
  readonly contentContainerStyle?: StyleProp<ViewStyle>;
};

/** The frame of every simple bottom sheet. */
export function SheetScaffold({
  visible,
  onRequestClose,
  closeLabel = 'Close',
  title,
  header,
  footer,
  children,
  maxWidth = APP_MAX_SCREEN_WIDTH,
  contentContainerStyle,
}: Props) {
  const { colors } = useAppTheme();
  const { height } = useWindowDimensions();
  const bottomInset = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  const sheet = {
    backgroundColor: colors.sheetSurface,
    maxHeight: Math.round(height * 0.9),
    // A bar of system buttons is higher than the sheet's own foot.
    paddingBottom: Math.max(32, bottomInset + 8),
  };

  return (
    <Modal
      visible={visible}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="fade"
      supportedOrientations={['portrait', 'landscape-left', 'landscape-right']}
      onRequestClose={onRequestClose}
    >
      <KeyboardAvoidingView behavior="padding" style={[styles.backdrop, { backgroundColor: colors.modalBackdrop }]}>
        <Pressable
          style={[StyleSheet.absoluteFill, styles.target]}
          accessibilityRole="button"
          accessibilityLabel={closeLabel}
          onPress={onRequestClose}
        />
        <View style={[styles.sheet, sheet, { maxWidth }]}>
          <View style={[styles.grabber, { backgroundColor: colors.overlayWhite }]} />
          {title ? (
            <Text accessibilityRole="header" style={[styles.title, { color: colors.onBackground }]}>
              {title}
            </Text>
          ) : null}
          {header}
          <ScrollView
            style={styles.body}
            contentContainerStyle={contentContainerStyle}
            showsVerticalScrollIndicator={false}
            keyboardShouldPersistTaps="handled"
          >
            {children}
          </ScrollView>
          {footer}
        </View>
      </KeyboardAvoidingView>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'flex-end', alignItems: 'center' },
  // A browser would frame the whole window when the focus lands here.
  target: { outlineStyle: 'solid', outlineWidth: 0 },
  sheet: {
    width: '100%',
    flexShrink: 1,
    paddingTop: 10,
    paddingHorizontal: 16,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
  },
  grabber: { width: 40, height: 4, borderRadius: 2, alignSelf: 'center', marginBottom: 12 },
  title: { fontFamily: appFonts.lexend.bold, fontSize: 17, marginBottom: 8, marginLeft: 4 },
  body: { flexGrow: 0, flexShrink: 1 },
});
