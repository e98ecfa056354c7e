/*
 * Shows a chip with an arrow and a short text for the corner ahead. The board gives the turn, the
 * stage and the proximity: the stage picks text and colours, the sign of the turn picks the side,
 * and the proximity sets the size.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { shallowEqual } from 'react-redux';

import { useRunWindow } from '@/games/runner-kit/screen/useRunWindow';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';
import { GameText } from '@/play/kit/GameText';

import { cornerPrompt } from './corner';
import type { TempleDashState } from './engine';
import { TEMPLE_ACCENT } from './useTempleDash';

const DARK = 'rgba(16,12,32,0.8)';

type Props = { readonly room: Room<TempleDashState>; readonly hudBottom: SharedValue<number> };

/** Announces a corner, asks for the turn, and confirms it. It grows as the corner comes. */
export function TurnPrompt({ room, hudBottom }: Props) {
  const { height } = useRunWindow();
  // Keeps the chip at least 8 points below the HUD. In a window 800 high it sits at 304, but a HUD
  // that ends at 310 pushes it to 318.
  const below = useAnimatedStyle(() => ({ top: Math.max(0.38 * height, hudBottom.get() + 8) }));
  const { colors } = useAppTheme();
  // The prompt is an object, so it is compared field by field; an equal but newly built one
  // doesn't render.
  const prompt = useBoard(room, cornerPrompt, shallowEqual);
  if (!prompt || !room.isPlaying) return null;
  const { turn, stage, proximity } = prompt;
  // A negative turn is to the left. The texts for 'ahead' and 'set' name no side, so there only
  // the arrow tells it.
  const { text, border, fill, ink } = {
    ahead: { text: 'Corner ahead', border: colors.cta, fill: DARK, ink: '#FFFFFF' },
    now: { text: turn < 0 ? 'TURN LEFT NOW' : 'TURN RIGHT NOW', border: colors.cta, fill: colors.cta, ink: '#241400' },
    set: { text: 'TURN SET', border: TEMPLE_ACCENT, fill: DARK, ink: '#7CF0C2' },
  }[stage];
  // At a proximity of 0.5 the scale is 0.92 + 0.11 = 1.03, and the arrow's own size grows to 38.
  const look = { borderColor: border, backgroundColor: fill, transform: [{ scale: 0.92 + 0.22 * proximity }] };
  // For a right turn the row is reversed, which puts the arrow to the right of the text.
  return (
    <Animated.View pointerEvents="none" role="status" style={[styles.chip, turn > 0 && styles.toTheRight, look, below]}>
      <MaterialCommunityIcons
        aria-label={turn < 0 ? 'left' : 'right'}
        color={stage === 'set' ? ink : '#FFFFFF'}
        name={turn < 0 ? 'arrow-left-bold' : 'arrow-right-bold'}
        role="img"
        size={Math.round(32 + 12 * proximity)}
      />
      <GameText style={[styles.text, { color: ink }]}>{text}</GameText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  chip: {
    position: 'absolute',
    zIndex: 11,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 48,
    paddingHorizontal: 14,
    borderRadius: 24,
    borderWidth: 2,
  },
  toTheRight: { flexDirection: 'row-reverse' },
  text: { fontFamily: appFonts.poppins.extraBold, fontSize: 15 },
});
