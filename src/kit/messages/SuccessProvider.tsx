import { Pressable, StyleSheet, Text, View } from 'react-native';

import { LottiePlayer } from '@/kit/controls/LottiePlayer';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import success from '@assets/animations/success.json';

type Props = {
  readonly success: { readonly show: boolean; readonly text: string };
  readonly onHide: () => void;
};

/** A full-screen "Success" that a screen lays over itself. */
export function SuccessProvider({ success: { show, text }, onHide }: Props) {
  const { colors } = useAppTheme();
  if (!show) return null;
  return (
    <View style={styles.layer}>
      <View style={[StyleSheet.absoluteFill, styles.veil, { backgroundColor: colors.background }]} />
      <View style={[styles.panel, { backgroundColor: colors.surface }]}>
        <View style={styles.centre} aria-live="polite">
          <LottiePlayer source={success} size={150} loop={false} />
          <Text accessibilityRole="header" style={[styles.heading, { color: colors.onBackground }]}>
            Success
          </Text>
          <Text style={[styles.text, { color: colors.onBackground }]}>{text}</Text>
        </View>
        <Pressable
          accessibilityRole="button"
          onPress={onHide}
          style={({ pressed }) => [
            styles.button,
            { backgroundColor: colors.lightBackground, borderColor: colors.formInputBorder },
            pressed && styles.pressed,
          ]}
        >
          <Text style={[styles.label, { color: colors.onWhite }]}>Continue</Text>
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, zIndex: 9 },
  veil: { opacity: 0.95 },
  panel: { flex: 1, marginHorizontal: 10, marginVertical: 50, padding: 20, borderRadius: 24 },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8 },
  heading: { fontFamily: appFonts.lexend.extraBold, fontSize: 25 },
  text: { fontFamily: appFonts.lexend.semiBold, fontSize: 20, textAlign: 'center' },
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
  pressed: { opacity: 0.85 },
  label: { fontFamily: appFonts.lexend.bold, fontSize: 18 },
});
