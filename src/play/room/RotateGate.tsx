import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { useDoubleTapShield } from '@/kit/messages/DoubleTapShield';
import { appFonts } from '@/kit/theme/appFonts';
import { publicTheme } from '@/kit/theme/themes';
import { GameButton } from '@/play/kit/GameButton';

const { colors } = publicTheme;

/** Asks the player to turn the phone. It covers everything in the room, including its buttons. */
export function RotateGate({ visible, onDismiss }: { readonly visible: boolean; readonly onDismiss: () => void }) {
  useDoubleTapShield(visible);
  if (!visible) return null;
  return (
    <View accessibilityRole="alert" accessibilityViewIsModal aria-modal style={styles.gate}>
      <ScrollView bounces={false} contentContainerStyle={styles.column} overScrollMode="never">
        <MaterialCommunityIcons color={colors.cta} name="phone-rotate-landscape" size={64} />
        <Text accessibilityRole="header" style={styles.title}>
          Turn your phone to play
        </Text>
        <Text style={styles.text}>
          This game needs a wide screen. Hold your phone in landscape — the long way round — for the full play area,
          better control and higher scores.
        </Text>
        <Text style={styles.hint}>
          Phone not turning? Open Control Centre and switch Portrait Orientation Lock off.
        </Text>
        <GameButton
          buttonColor={colors.cta}
          mode="contained"
          onPress={onDismiss}
          style={styles.button}
          textColor={colors.onCta}
        >
          OK, start the game
        </GameButton>
        <Text style={styles.hint}>You can turn your phone at any time.</Text>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  gate: { ...StyleSheet.absoluteFill, zIndex: 90, backgroundColor: 'rgba(9,7,20,0.96)' },
  column: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 14, padding: 28 },
  title: { fontFamily: appFonts.poppins.bold, fontSize: 24, color: colors.onBackground, textAlign: 'center' },
  text: {
    maxWidth: 420,
    fontFamily: appFonts.poppins.regular,
    fontSize: 15,
    lineHeight: 23,
    color: 'rgba(255,255,255,0.84)',
    textAlign: 'center',
  },
  hint: {
    maxWidth: 360,
    fontFamily: appFonts.poppins.regular,
    fontSize: 13,
    lineHeight: 19,
    color: colors.mutedText,
    textAlign: 'center',
  },
  button: { borderRadius: 999, marginTop: 10 },
});
