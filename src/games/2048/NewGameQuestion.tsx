/*
 * Shows a confirmation card over its parent view and leaves both decisions to the parent through
 * callbacks. Declining, by the button or a back press, calls onClose alone, while accepting calls
 * onClose and then onNewGame. The component holds no visibility state, so it stays on screen until
 * the parent stops rendering it.
 */
import { StyleSheet, Text, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';

import { useBackPress } from '@/kit/controls/useBackPress';
import { useDoubleTapShield } from '@/kit/messages/DoubleTapShield';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { PillButton } from '@/play/kit/PillButton';

/**
 * onClose runs for either answer, so it should do no more than hide the question; work meant for
 * acceptance alone belongs in onNewGame.
 */
type Props = { readonly onClose: () => void; readonly onNewGame: () => void };

/** Asks for confirmation before a practice board is discarded. */
export function NewGameQuestion({ onClose, onNewGame }: Props) {
  const { colors } = useAppTheme();
  useBackPress(onClose);
  useDoubleTapShield(true);
  return (
    <Animated.View
      accessibilityViewIsModal
      entering={FadeIn.duration(160)}
      style={[styles.cover, { backgroundColor: colors.modalBackdrop }]}
    >
      <View style={styles.card}>
        <Text accessibilityRole="header" style={styles.title}>
          Start a new practice game?
        </Text>
        <Text style={styles.note}>This board will be cleared.</Text>
        <View style={styles.buttons}>
          <PillButton label="Keep playing this board" onPress={onClose} text="Keep playing" />
          <PillButton
            isMain
            label="Clear the board and start a new practice game"
            onPress={() => {
              // Closing goes first, so any state that onNewGame sets for the same field is applied
              // last and wins.
              onClose();
              onNewGame();
            }}
            text="New game"
          />
        </View>
      </View>
    </Animated.View>
  );
}

/**
 * The cover centres the card and its zIndex lifts it above siblings with a lower one. The card's
 * colours are fixed; the backdrop's comes from the theme.
 */
const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, zIndex: 25, alignItems: 'center', justifyContent: 'center', padding: 24 },
  card: {
    alignItems: 'center',
    gap: 8,
    padding: 24,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(201,184,255,0.22)',
    backgroundColor: '#241A43',
  },
  title: { fontFamily: appFonts.poppins.bold, fontSize: 19, color: '#F4F0FF', textAlign: 'center' },
  note: { fontFamily: appFonts.poppins.regular, fontSize: 14, color: '#C6BEEA', textAlign: 'center' },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    marginTop: 12,
  },
});
