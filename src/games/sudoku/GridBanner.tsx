/*
 * Watches the puzzle index and shows a short-lived pill when it changes. The state pairs the last
 * seen index with whether its pill is visible; a change of index turns the pill on, and the pill's
 * own timer turns it off.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { FadeInDown, FadeOutUp } from 'react-native-reanimated';

import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useDoneAfter } from '@/play/kit/useDoneAfter';

import { difficultyForPuzzle } from './engine';

/**
 * How long the pill stays before `onDone` hides it.
 */
const SHOW_MS = 2200;

/** Names the level for a moment whenever another grid comes into play. */
export function GridBanner({ puzzleIndex }: { readonly puzzleIndex: number }) {
  // Starts hidden with the current index, so the grid that is there on mounting gets no banner.
  const [seen, setSeen] = useState({ puzzleIndex, isShown: false });
  // Setting state while rendering makes React render again at once. The new state holds the
  // current index, so the condition is false the second time and there is no loop.
  if (seen.puzzleIndex !== puzzleIndex) setSeen({ puzzleIndex, isShown: true });
  if (!seen.isShown) return null;
  return (
    <Pill
      key={puzzleIndex}
      onDone={() => setSeen({ puzzleIndex, isShown: false })}
      text={`Level ${puzzleIndex + 1} · ${difficultyForPuzzle(puzzleIndex)}`}
    />
  );
}

function Pill({ text, onDone }: { readonly text: string; readonly onDone: () => void }) {
  const { colors } = useAppTheme();
  // `onDone` stores the index that was shown, so hiding the pill doesn't count as another change.
  // The parent then renders null, which removes the pill and starts its exit animation.
  useDoneAfter(SHOW_MS, onDone);
  return (
    <Animated.View
      accessibilityLiveRegion="polite"
      entering={FadeInDown.duration(300)}
      exiting={FadeOutUp.duration(220)}
      pointerEvents="none"
      style={[styles.pill, { borderColor: colors.success }]}
    >
      <Icon color="success" name="arrow-up-circle" />
      <AppText family="poppins" size={15} weight="bold">
        {text}
      </AppText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // Just above the board, never over a cell: the clock is running.
  pill: {
    position: 'absolute',
    top: -42,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 6,
    paddingHorizontal: 18,
    borderRadius: 20,
    borderWidth: 1.5,
    backgroundColor: '#140C2E',
  },
});
