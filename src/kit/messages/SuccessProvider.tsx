/*
 * Covers its parent with a near-opaque veil and a panel holding a one-shot animation, a fixed
 * heading, the caller's text and a Continue button. It keeps no state of its own: the button only
 * calls `onHide`, so the layer stays until the owner passes `show` as false.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { LottiePlayer } from '@/kit/controls/LottiePlayer';
import { Touchable } from '@/kit/controls/Touchable';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import success from '@assets/animations/success.json';

type Props = {
  /**
   * The component takes `show` and `text` out of this without binding the name `success`, which in
   * its body still means the imported animation.
   */
  readonly success: { readonly show: boolean; readonly text: string };
  readonly onHide: () => void;
};

/** A full-screen "Success" that a screen lays over itself. */
export function SuccessProvider({ success: { show, text }, onHide }: Props) {
  const { colors } = useAppTheme();
  // Comes after the hook, so the order of hooks is the same whether or not the layer shows.
  if (!show) return null;
  return (
    <View style={styles.layer}>
      <View style={[StyleSheet.absoluteFill, styles.veil, { backgroundColor: colors.background }]} />
      <View style={[styles.panel, { backgroundColor: colors.surface }]}>
        <View style={styles.centre} aria-live="polite">
          <LottiePlayer source={success} size={150} loop={false} />
          <AppText header weight="extraBold" size={25}>
            Success
          </AppText>
          <AppText weight="semiBold" size={20} center>
            {text}
          </AppText>
        </View>
        <Touchable
          onPress={onHide}
          style={[styles.button, { backgroundColor: colors.lightBackground, borderColor: colors.formInputBorder }]}
        >
          <AppText weight="bold" size={18} color="onWhite">
            Continue
          </AppText>
        </Touchable>
      </View>
    </View>
  );
}

/**
 * The veil is a sibling of the panel, not its parent, so its opacity doesn't fade the panel.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 9 },
  veil: { opacity: 0.95 },
  panel: { flex: 1, marginHorizontal: 10, marginVertical: 50, padding: 20, borderRadius: 24 },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8 },
  button: {
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    minHeight: 52,
    borderRadius: 10,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
