/*
 * Lays out the controls under the stage: a chip that shows the next marble and swaps it, a help
 * button, the booster tray and a one-line hint. Everything that changes the game goes through
 * callbacks from useShots, and the dock keeps no state of its own. The room supplies the next
 * colour and tells whether the controls are enabled.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useBoard } from '@/play/attempt/useGameRoom';
import { GameText } from '@/play/kit/GameText';
import { GlossyOrb } from '@/play/kit/GlossyOrb';
import { ThumbButton } from '@/play/kit/ThumbButton';
import { BoosterTray } from '@/play/progress/BoosterTray';
import { GameHelpButton } from '@/play/progress/GameHelpButton';
import { useContentInsets } from '@/play/room/useContentInsets';

import { marbleColor, type MarbleRoom } from './marbleGame';
import type { Shots } from './useShots';

/**
 * The shots object must be the one that the stage uses, so that a booster armed here is the one
 * the next tap on the stage sees.
 */
type Props = { readonly room: MarbleRoom; readonly shots: Shots; readonly onHelp: () => void };

/** Under the stage: the marble on deck, help and the boosters. */
export function MarbleDock({ room, shots: { boosters, swapNext, fireBooster }, onHelp }: Props) {
  const { colors } = useAppTheme();
  // The inset is added to the padding, so the controls stay above the system's bottom bar and
  // still keep 4 px where there is no inset.
  const { bottom } = useContentInsets();
  // The tray and the chip are disabled unless the room is playing, while help stays available. The
  // hint has text only while 'blast' is armed; another armed kind leaves the line empty.
  return (
    <View style={[styles.dock, { paddingBottom: bottom + 4 }]}>
      <View style={styles.row}>
        <NextChip onPress={swapNext} room={room} />
        <GameHelpButton label="Help" onPress={onHelp} />
      </View>
      <BoosterTray
        armed={boosters.armed}
        compact
        disabled={!room.isPlaying}
        inventory={boosters.inventory}
        kinds={boosters.kinds}
        onArm={boosters.arm}
        onFire={fireBooster}
      />
      {/* The line keeps its height when it is empty, so arming does not move the stage under the finger. */}
      <GameText accessibilityLiveRegion="polite" style={[styles.hint, { color: colors.jungleCyan }]}>
        {boosters.armed === 'blast' ? 'Tap a marble to Blast its colour' : ''}
      </GameText>
    </View>
  );
}

/**
 * Selects the next colour itself, so the dock need not read it from the board. A press calls the
 * same swapNext that MarbleScreen binds to the S key.
 */
function NextChip({ room, onPress }: { readonly room: MarbleRoom; readonly onPress: () => void }) {
  const { colors } = useAppTheme();
  const next = useBoard(room, (state) => state.next);
  return (
    <ThumbButton
      actsOn="down"
      isDisabled={!room.isPlaying}
      label="Next marble: swap it with the loaded one"
      onPress={onPress}
      style={[styles.chip, { backgroundColor: colors.cardSurfaceStrong }]}
    >
      <GlossyOrb color={marbleColor(next, colors)} shadow={false} size={34} uid="marble-next" />
      <Ionicons color={colors.jungleCyan} name="swap-horizontal" size={18} />
      <GameText style={[styles.label, { color: colors.onBackground }]}>Next</GameText>
    </ThumbButton>
  );
}

/**
 * The chip's radius of 24 is half its minimum height, which gives round ends. Its left padding of
 * 7 is (48 − 34) / 2, so the orb has about the same gap on the left as above and below. The hint's
 * fixed height equals its line height, exactly one line.
 */
const styles = StyleSheet.create({
  dock: { gap: 8, paddingTop: 6, paddingHorizontal: 4 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 12 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingLeft: 7,
    paddingRight: 18,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(52,224,214,0.45)',
    opacity: 1,
  },
  label: { fontFamily: appFonts.poppins.semiBold, fontSize: 14 },
  hint: { height: 18, fontFamily: appFonts.poppins.semiBold, fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
