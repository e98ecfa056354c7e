import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useGameExit } from '@/play/room/roomContext';

import { GameButton } from './GameButton';

type Props = {
  readonly message?: string | null;
  readonly onRetry?: () => void;
  readonly style?: StyleProp<ViewStyle>;
  readonly textStyle?: StyleProp<TextStyle>;
};

/** The error panel shown over the board when a tournament attempt could not start. */
export function AttemptStartError({ message, onRetry, style, textStyle }: Props) {
  const { colors } = useAppTheme();
  const exit = useGameExit();
  return (
    <View
      accessibilityLiveRegion="polite"
      accessibilityRole="alert"
      style={[styles.panel, { borderColor: colors.cardBorder }, style]}
    >
      <Ionicons color={colors.orange} name="cloud-offline-outline" size={34} />
      <Text style={[styles.text, { color: colors.onBackground }, textStyle]}>
        {message || "Couldn't start your attempt."}
      </Text>
      <View style={styles.actions}>
        <GameButton
          accessibilityLabel="Back to the lobby"
          mode="outlined"
          onPress={exit}
          style={[styles.button, { borderColor: colors.overlayLight }]}
          textColor={colors.onBackground}
        >
          Back
        </GameButton>
        {onRetry ? (
          <GameButton
            accessibilityLabel="Try starting again"
            buttonColor={colors.cta}
            mode="contained"
            onPress={onRetry}
            style={styles.button}
            textColor={colors.onCta}
          >
            Retry
          </GameButton>
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 360,
    alignItems: 'center',
    gap: 12,
    padding: 22,
    borderRadius: 22,
    borderWidth: 1,
    backgroundColor: 'rgba(12, 10, 34, 0.94)',
  },
  text: { fontFamily: appFonts.poppins.medium, fontSize: 15, lineHeight: 22, textAlign: 'center' },
  actions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10, marginTop: 6 },
  button: { minWidth: 110 },
});
