/*
 * Covers its parent with a backdrop, the level's number and its ball count, and calls back when
 * its time is up. It never hides itself, so the parent has to unmount it in that callback. The
 * view takes no touches, which lets a drag reach the felt below.
 */
import { StyleSheet, View } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { GameText } from '@/play/kit/GameText';
import { useDoneAfter } from '@/play/kit/useDoneAfter';

import { ballsForLevel } from './engine';

/**
 * In milliseconds.
 */
const SHOWN_MS = 1400;

/** Announces a new level over the felt. The next shot may be aimed through it. */
export function RackBanner({ level, onDone }: { readonly level: number; readonly onDone: () => void }) {
  const { colors } = useAppTheme();
  useDoneAfter(SHOWN_MS, onDone);
  return (
    <View
      accessibilityLiveRegion="polite"
      pointerEvents="none"
      style={[styles.cover, { backgroundColor: colors.modalBackdrop }]}
    >
      <GameText style={[styles.level, { color: colors.cta }]}>{`LEVEL ${level}`}</GameText>
      <GameText
        style={[styles.hint, { color: colors.onBackground }]}
      >{`${ballsForLevel(level)} balls racked — clear them all!`}</GameText>
    </View>
  );
}

/**
 * The cover fills the nearest positioned parent, so it must be mounted inside the felt.
 */
const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  level: { fontFamily: appFonts.poppins.bold, fontSize: 42, lineHeight: 54, letterSpacing: 2 },
  hint: { fontFamily: appFonts.poppins.medium, fontSize: 14 },
});
