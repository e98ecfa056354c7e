/*
 * Draws the row of two buttons, with the hammer's look and availability derived from the room and
 * the armed flag. The component keeps no state of its own: the hammer count is read from the
 * room's state, while arming belongs to the parent, which learns of presses through the callbacks.
 * The row adds the bottom safe area to its padding, so the buttons stay clear of the screen's
 * edge.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useIsTurned } from '@/kit/theme/useIsTurned';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';
import { GameText } from '@/play/kit/GameText';

import type { GemTumbleState } from './engine';
import { font, lift, palette } from './tokens';

/**
 * `onHammer` is the same callback whether the hammer is armed or not, so the parent decides what a
 * second press does.
 */
type Props = {
  readonly room: Room<GemTumbleState>;
  readonly isArmed: boolean;
  readonly onHammer: () => void;
  readonly onHelp: () => void;
};

/** Under the board: the Golden Hammer and the help button. */
export function ActionRow({ room, isArmed, onHammer, onHelp }: Props) {
  const { bottom } = useSafeAreaInsets();
  const isTurned = useIsTurned();
  const { cta, onCta } = useAppTheme().colors;
  const hammers = useBoard(room, (state) => state.hammers);
  // Being armed doesn't keep the button enabled: with no hammers left it is disabled and dimmed
  // even then, and the count disappears.
  const isDisabled = !room.isPlaying || hammers < 1;
  const ink = isArmed ? cta : palette.ink;
  return (
    <View style={[styles.row, { paddingBottom: bottom + 10 }]}>
      <Pressable
        aria-label={`Golden Hammer, ${hammers} left${isArmed ? ', armed' : ''}`}
        disabled={isDisabled}
        onPress={onHammer}
        role="button"
        style={({ pressed }) => [
          styles.button,
          styles.hammer,
          isArmed && { borderColor: cta, backgroundColor: palette.glass2, boxShadow: `0 0 14px ${cta}` },
          isDisabled && styles.disabled,
          pressed && styles.pressed,
        ]}
      >
        <MaterialCommunityIcons color={ink} name="hammer" size={20} />
        <GameText style={[styles.label, { color: ink }]}>{isTurned ? 'Hammer' : 'Golden Hammer'}</GameText>
        {hammers > 0 ? (
          <GameText style={[styles.count, { backgroundColor: cta, color: onCta }]}>{hammers}</GameText>
        ) : null}
      </Pressable>
      <Pressable
        aria-label="How to play this level"
        hitSlop={4}
        onPress={onHelp}
        role="button"
        style={({ pressed }) => [styles.button, styles.help, pressed && styles.pressed]}
      >
        <MaterialCommunityIcons color={palette.inkSoft} name="help-circle-outline" size={22} />
      </Pressable>
    </View>
  );
}

/**
 * The count's line height equals its width of 22 and its radius is half of that, which makes a
 * one-digit count a circle; it hangs over the button's corner. The help button is 42 wide, and its
 * `hitSlop` of 4 on each side makes 50 to touch.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 12 },
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    borderWidth: 1,
    borderColor: palette.stroke,
    boxShadow: lift,
  },
  hammer: { flexDirection: 'row', gap: 8, height: 48, paddingHorizontal: 18, backgroundColor: palette.glass },
  help: { width: 42, height: 42, backgroundColor: palette.glass2 },
  label: { fontFamily: font.body, fontSize: 14 },
  count: {
    position: 'absolute',
    top: -7,
    right: -4,
    width: 22,
    borderRadius: 11,
    fontFamily: font.display,
    fontSize: 12,
    lineHeight: 22,
    textAlign: 'center',
  },
  disabled: { opacity: 0.4 },
  pressed: { transform: [{ scale: 0.96 }] },
});
