/*
 * Draws a centred card that says the game failed and offers another try and, if the caller gave an
 * exit, a way back to the lobby. It holds no state and calls no theme hook: colours come from a
 * module constant, and both buttons only call the handlers passed in. The error boundary decides
 * when it appears and what a retry does.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { publicTheme } from '@/kit/theme/themes';
import { GameButton } from '@/play/kit/GameButton';

/**
 * Read once when the module loads, so the style sheet at the bottom can use these colours too.
 * They don't follow a theme provider.
 */
const { colors } = publicTheme;

/** Shown when a game has crashed. It uses the fixed dark theme, so it doesn't depend on the room's providers. */
export function GameErrorCard({
  onRetry,
  onExit,
}: {
  readonly onRetry: () => void;
  /**
   * Without it, the "Back to lobby" button is left out and "Try again" stands alone.
   */
  readonly onExit?: (() => void) | undefined;
}) {
  // The content grows to fill the screen, which centres the card when it fits; on a short screen
  // or with large text it scrolls instead.
  return (
    <ScrollView bounces={false} contentContainerStyle={styles.area} overScrollMode="never">
      <View accessibilityRole="alert" style={styles.card}>
        <View style={styles.badge}>
          <Ionicons color={colors.cta} name="game-controller-outline" size={34} />
        </View>
        <Text accessibilityRole="header" style={styles.title}>
          This game hit a snag
        </Text>
        <Text style={styles.text}>Something went wrong loading this round. Try again, or head back to the lobby.</Text>
        <View style={styles.actions}>
          <GameButton
            accessibilityLabel="Try again"
            buttonColor={colors.cta}
            mode="contained"
            onPress={onRetry}
            textColor={colors.onCta}
          >
            Try again
          </GameButton>
          {onExit ? (
            <GameButton
              accessibilityLabel="Back to lobby"
              mode="outlined"
              onPress={onExit}
              style={styles.back}
              textColor={colors.onBackground}
            >
              Back to lobby
            </GameButton>
          ) : null}
        </View>
      </View>
    </ScrollView>
  );
}

/**
 * In `area`, `paddingVertical` overrides `padding` for top and bottom, giving 72 there and 24 at
 * the sides. The action row wraps, so two buttons that don't fit side by side are stacked.
 */
const styles = StyleSheet.create({
  area: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 24, paddingVertical: 72 },
  card: {
    width: '100%',
    maxWidth: 420,
    alignItems: 'center',
    padding: 24,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: colors.cardBorder,
    backgroundColor: 'rgba(12, 10, 34, 0.94)',
  },
  badge: {
    width: 72,
    height: 72,
    borderRadius: 36,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.ctaSurface,
    borderWidth: 1,
    borderColor: colors.ctaBorder,
  },
  title: {
    marginTop: 18,
    fontFamily: appFonts.poppins.bold,
    fontSize: 20,
    color: colors.onBackground,
    textAlign: 'center',
  },
  text: {
    marginTop: 8,
    fontFamily: appFonts.poppins.regular,
    fontSize: 14,
    lineHeight: 21,
    color: colors.mutedText,
    textAlign: 'center',
  },
  actions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 12, marginTop: 22 },
  back: { borderColor: colors.overlayLight },
});
