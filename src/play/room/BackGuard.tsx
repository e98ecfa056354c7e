import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useBackPress } from '@/kit/controls/useBackPress';
import { appFonts } from '@/kit/theme/appFonts';
import { GameText } from '@/play/kit/GameText';
import { useDoneAfter } from '@/play/kit/useDoneAfter';

import { GAME_SHELL_CONTROL_INSET, useGameShellInsets } from './roomContext';
import { useHasLasted } from './useHasLasted';

const NOTICE_MS = 3500;
/** Two quick swipes of a game must not leave it, so the notice is shown for this long before a second Back counts. */
const READ_MS = 500;

type Props = {
  /** A prize run is on. */
  readonly isRunning: boolean;
  /** It is over, and the game-over sheet is about to open. */
  readonly isEnding: boolean;
};

/**
 * The phone's Back is also a swipe from the edge of the screen, where the swipes of a game may begin, and a prize run's
 * clock doesn't stop: so the first Back only says that a second one leaves. Keep it mounted: Back asks the newest
 * component first, and help that opens before the run must come before this.
 */
export function BackGuard({ isRunning, isEnding }: Props) {
  const [isAsking, setAsking] = useState(false);
  if (isAsking && !isRunning) setAsking(false);
  const isRead = useHasLasted(isAsking, READ_MS);
  useBackPress(() => {
    if (isEnding) return true;
    if (!isRunning || isRead) return false;
    setAsking(true);
    return true;
  });
  return isAsking ? <Notice onDone={() => setAsking(false)} /> : null;
}

function Notice({ onDone }: { readonly onDone: () => void }) {
  const top = useGameShellInsets();
  useDoneAfter(NOTICE_MS, onDone);
  return (
    <View accessibilityRole="alert" style={[styles.place, { top }]}>
      <GameText style={styles.notice}>Go back again to leave. The clock keeps running.</GameText>
    </View>
  );
}

const styles = StyleSheet.create({
  // Between the room's two buttons, over the HUD: nothing that the player steers by is hidden.
  place: {
    position: 'absolute',
    left: GAME_SHELL_CONTROL_INSET,
    right: GAME_SHELL_CONTROL_INSET,
    zIndex: 26,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  notice: {
    overflow: 'hidden',
    paddingVertical: 10,
    paddingHorizontal: 16,
    borderRadius: 16,
    backgroundColor: '#241A43',
    fontFamily: appFonts.poppins.semiBold,
    fontSize: 14,
    lineHeight: 20,
    color: '#F4F0FF',
    textAlign: 'center',
  },
});
