/*
 * Lays out the booster trays, the help button and a hint line in one of two ways, chosen by
 * `isTight`. What is armed lives in the `boosters` hook: the trays call `arm`, and the hint line
 * then names the booster to use. Shuffling goes straight to the caller through `onShuffle`, as it
 * needs no candy to be tapped.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { GameText } from '@/play/kit/GameText';
import { BOOSTERS } from '@/play/progress/boosters';
import { BoosterTray } from '@/play/progress/BoosterTray';
import type { useBoosters } from '@/play/progress/useBoosters';

import { font, palette, radius } from './tokens';

type Props = {
  readonly boosters: ReturnType<typeof useBoosters>;
  readonly isPlaying: boolean;
  /** A short screen: the boosters share one row, and help is an icon above them. */
  readonly isTight: boolean;
  readonly onShuffle: () => void;
  readonly onHelp: () => void;
};

/** Under the board: the boosters and the help button. */
export function CandyControls({
  boosters: { inventory, armed, arm, kinds },
  isPlaying,
  isTight,
  onShuffle,
  onHelp,
}: Props) {
  // The bottom inset is added to a fixed 10 points: an inset of 34 gives a padding of 44, and a
  // screen without one still keeps 10.
  const { bottom } = useSafeAreaInsets();
  // Shared by all trays, so the two rows of a tall screen show the same stock and the same armed
  // booster.
  const tray = { inventory, armed, onArm: arm, onFire: onShuffle, disabled: !isPlaying, compact: isTight };
  // Built once and placed in one of two spots: in the hint line on a short screen, beside the
  // shuffle booster otherwise. The icon alone says little to a screen reader, hence the label.
  const help = (
    <Pressable
      aria-label="How to play this level"
      hitSlop={8}
      onPress={onHelp}
      role="button"
      style={({ pressed }) => [styles.help, isTight && styles.roundHelp, pressed && styles.pressed]}
    >
      <MaterialCommunityIcons color={palette.inkSoft} name="help-circle-outline" size={20} />
      {isTight ? null : <GameText style={styles.helpText}>How to play</GameText>}
    </Pressable>
  );
  // The hint stays mounted with empty text, so a screen reader can announce the change when a
  // booster is armed. The taller layout names its boosters by hand and doesn't follow `kinds`; a
  // new kind has to be given a row here as well.
  return (
    <View style={[styles.controls, { paddingBottom: bottom + 10 }]}>
      <View style={styles.hintLine}>
        <GameText aria-live="polite" style={styles.hint}>
          {armed ? `Tap a candy to use ${BOOSTERS[armed].label}` : ''}
        </GameText>
        {isTight ? help : null}
      </View>
      <BoosterTray {...tray} kinds={isTight ? kinds : ['hammer', 'blast']} style={isTight && styles.tightTray} />
      {isTight ? null : (
        <View style={styles.secondRow}>
          <BoosterTray {...tray} kinds={['shuffle']} />
          {help}
        </View>
      )}
    </View>
  );
}

/**
 * `roundHelp` comes after `help` in the style list and so overrides its 44 points of height. The
 * icon is 30 points wide, and the `hitSlop` of 8 on each side makes 46 to touch. Being absolute,
 * it doesn't push the hint aside.
 */
const styles = StyleSheet.create({
  controls: { alignSelf: 'center', width: '100%', maxWidth: 420, paddingHorizontal: 4 },
  tightTray: { gap: 4 },
  // It keeps its height while it is empty, so arming a booster does not move the board.
  hintLine: { minHeight: 30, paddingTop: 4 },
  hint: { fontFamily: font.body, fontSize: 13, lineHeight: 18, color: palette.gold[0], textAlign: 'center' },
  secondRow: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10, marginTop: 10 },
  help: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 13,
    borderRadius: radius.chip,
    borderWidth: 1,
    borderColor: palette.stroke,
    backgroundColor: palette.glassStrong,
  },
  roundHelp: { position: 'absolute', top: -4, right: 6, width: 30, minHeight: 30, paddingHorizontal: 0 },
  helpText: { fontFamily: font.body, fontSize: 13, color: palette.inkSoft },
  pressed: { opacity: 0.7 },
});
