import { useContext, type ComponentProps, type ReactNode, type Ref } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { APP_MAX_SCREEN_WIDTH } from '@/core/constants';
import { AppText } from '@/kit/controls/AppText';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { AppModal, Backdrop } from './AppModal';

type Props = {
  readonly visible: boolean;
  /** Called for a press on the backdrop or the back button. The owner decides whether to close the sheet. */
  readonly onRequestClose: () => void;
  /** What the backdrop is called when it is read out. */
  readonly closeLabel?: string;
  readonly title?: string;
  /** Names a sheet that has no `title` when it is read out. */
  readonly label?: string;
  readonly header?: ReactNode;
  readonly footer?: ReactNode;
  readonly children?: ReactNode;
  readonly maxWidth?: number;
  readonly contentContainerStyle?: StyleProp<ViewStyle>;
  /** May be animated, for a sheet that slides. */
  readonly sheetStyle?: ComponentProps<typeof Animated.View>['style'];
  readonly scrollRef?: Ref<ScrollView>;
};

/** The frame of every simple bottom sheet. */
export function SheetScaffold({
  visible,
  onRequestClose,
  closeLabel,
  title,
  label,
  header,
  footer,
  children,
  maxWidth = APP_MAX_SCREEN_WIDTH,
  contentContainerStyle,
  sheetStyle,
  scrollRef,
}: Props) {
  const { colors } = useAppTheme();
  const { height } = useWindowDimensions();
  const bottomInset = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  const sheet = {
    backgroundColor: colors.sheetSurface,
    maxHeight: Math.round(height * 0.9),
    // Android's three-button navigation bar is taller than the sheet's default bottom padding.
    paddingBottom: Math.max(32, bottomInset + 8),
  };

  return (
    <AppModal visible={visible} label={label ?? title ?? 'Sheet'} onRequestClose={onRequestClose}>
      <Backdrop onPress={onRequestClose} closeLabel={closeLabel} style={styles.backdrop}>
        <Animated.View style={[styles.sheet, sheet, { maxWidth }, sheetStyle]}>
          <View style={[styles.grabber, { backgroundColor: colors.overlayWhite }]} />
          {title ? (
            <AppText header variant="heading" style={styles.title}>
              {title}
            </AppText>
          ) : null}
          {header}
          <ScrollView
            ref={scrollRef}
            style={styles.body}
            contentContainerStyle={contentContainerStyle}
            showsVerticalScrollIndicator={false}
            keyboardShouldPersistTaps="handled"
          >
            {children}
          </ScrollView>
          {footer}
        </Animated.View>
      </Backdrop>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  backdrop: { justifyContent: 'flex-end' },
  sheet: {
    width: '100%',
    flexShrink: 1,
    paddingTop: 10,
    paddingHorizontal: 16,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
  },
  grabber: { width: 40, height: 4, borderRadius: 2, alignSelf: 'center', marginBottom: 12 },
  title: { marginBottom: 8, marginLeft: 4 },
  body: { flexGrow: 0, flexShrink: 1 },
});
