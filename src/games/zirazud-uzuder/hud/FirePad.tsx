/*
 * Draws the round fire button above the dock. It has no press handler of its own: touches go to
 * the pan gesture passed in, and the highlight follows the trigger in the game state. The pad
 * therefore also lights up when something else, such as a key, holds the trigger.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureDetector, type PanGesture } from 'react-native-gesture-handler';

import { appFonts } from '@/kit/theme/appFonts';
import { useBoard } from '@/play/attempt/useGameRoom';
import { GameText } from '@/play/kit/GameText';
import { GAME_SHELL_CONTROL_INSET } from '@/play/room/roomContext';
import { useContentInsets } from '@/play/room/useContentInsets';

import { DISABLED, INK } from './ink';
import type { InRoom } from './inRoom';

const SIZE = 88;
/** In a narrower window the dock under the pad has two rows. */
const ONE_DOCK_ROW_FROM = 600;

export function FirePad({ room, gesture }: InRoom & { readonly gesture: PanGesture }) {
  const { bottom } = useContentInsets();
  // Both offsets clear the dock by 8 points. One row ends at 10 + 46 = 56, so the pad sits at 64;
  // two rows end at 10 + 46 + 6 + 46 = 108, so it sits at 116.
  const dock = useWindowDimensions().width < ONE_DOCK_ROW_FROM ? 116 : 64;
  const isHeld = useBoard(room, ({ trigger }) => trigger);
  return (
    <GestureDetector gesture={gesture}>
      <View
        accessibilityLabel="Hold to fire"
        accessibilityRole="button"
        accessible
        aria-disabled={!room.isPlaying}
        style={[styles.pad, { bottom: bottom + dock }, isHeld && styles.held, !room.isPlaying && DISABLED]}
      >
        <MaterialCommunityIcons color={INK.text} name="crosshairs" size={30} />
        <GameText selectable={false} style={styles.label}>
          FIRE
        </GameText>
      </View>
    </GestureDetector>
  );
}

/**
 * The held style only swaps the background, so it has to follow the pad style in the list to take
 * effect.
 */
const styles = StyleSheet.create({
  pad: {
    position: 'absolute',
    right: GAME_SHELL_CONTROL_INSET,
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SIZE / 2,
    borderWidth: 2,
    borderColor: 'rgba(255,214,170,0.85)',
    backgroundColor: 'rgba(214,58,32,0.62)',
  },
  held: { backgroundColor: 'rgba(255,96,48,0.9)' },
  label: { fontFamily: appFonts.poppins.extraBold, fontSize: 13, lineHeight: 18, letterSpacing: 1.5, color: INK.text },
});
