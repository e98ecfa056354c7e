/*
 * Shows the keys and boosters for the well and passes presses on to the shared moves, the same
 * ones that gestures use. It holds no state: the room tells whether a round is being played, and
 * the board tells whether hold has been used. All keys and the booster tray are disabled together
 * when play stops, but help stays available.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Icon, type IconName } from '@/kit/controls/Icon';
import { useBoard } from '@/play/attempt/useGameRoom';
import { GameKey } from '@/play/kit/GameKey';
import { BoosterTray } from '@/play/progress/BoosterTray';
import { GameHelpButton } from '@/play/progress/GameHelpButton';
import type { useBoosters } from '@/play/progress/useBoosters';

import { ENABLE_HOLD } from './engine';
import type { WellMoves, WellRoom } from './wellMoves';

type Props = {
  readonly room: WellRoom;
  readonly moves: WellMoves;
  /**
   * The tray sends both arming and firing to `moves.boost`, and `armed` is always null, so no
   * booster waits here for a target.
   */
  readonly boosters: ReturnType<typeof useBoosters>;
  readonly onHelp: () => void;
  /** A short phone: boosters and help share a row, and the well gets the other. */
  readonly isCompact: boolean;
  /** Beside the well: the keys wrap. */
  readonly isBeside: boolean;
};

export function WellControls({ room, moves, boosters, onHelp, isCompact, isBeside }: Props) {
  // Keeps the keys above the system's bottom bar: an inset of 34 gives a padding of 40, and
  // without an inset 6 remain.
  const { bottom } = useSafeAreaInsets();
  // Read separately from `disabled` because it blocks only the hold key; the others still work
  // after a hold.
  const holdUsed = useBoard(room, (state) => state.holdUsed);
  const disabled = !room.isPlaying;
  return (
    <View style={[styles.controls, { paddingBottom: bottom + 6 }]}>
      <View style={[styles.keys, isBeside && styles.wrapped]}>
        <CtrlButton disabled={disabled} icon="chevron-back" label="Move left" onPress={() => moves.slide(-1)} />
        <CtrlButton disabled={disabled} icon="sync" label="Rotate" onPress={moves.rotate} />
        {ENABLE_HOLD ? (
          <CtrlButton disabled={disabled || holdUsed} icon="albums" label="Hold piece" onPress={moves.hold} />
        ) : null}
        <CtrlButton accent disabled={disabled} icon="arrow-down" label="Drop" onPress={moves.drop} />
        <CtrlButton disabled={disabled} icon="chevron-forward" label="Move right" onPress={() => moves.slide(1)} />
      </View>
      <View style={[styles.extras, isCompact && styles.oneRow]}>
        <BoosterTray
          armed={null}
          compact={isCompact}
          disabled={disabled}
          inventory={boosters.inventory}
          kinds={boosters.kinds}
          onArm={moves.boost}
          onFire={moves.boost}
        />
        <GameHelpButton compact label={isCompact ? 'Help' : undefined} onPress={onHelp} pulse={false} />
      </View>
    </View>
  );
}

type ButtonProps = {
  readonly icon: IconName;
  readonly label: string;
  /**
   * Takes no argument, so the slide keys wrap their move to fix the step, -1 for left and 1 for
   * right, while rotate, hold and drop are passed as they are.
   */
  readonly onPress: () => void;
  readonly disabled: boolean;
  readonly accent?: boolean;
};

/**
 * Only `icon` is taken out; label, press handler, disabled and accent all go on to `GameKey`.
 * Accent is also read here, so that the icon's colour suits the key's background.
 */
function CtrlButton({ icon, ...key }: ButtonProps) {
  return (
    <GameKey {...key} style={styles.key}>
      <Icon color={key.accent ? 'onPrimary' : 'onBackground'} name={icon} size={24} />
    </GameKey>
  );
}

const styles = StyleSheet.create({
  controls: { gap: 10, paddingTop: 6 },
  keys: { flexDirection: 'row', justifyContent: 'center', gap: 12 },
  wrapped: { flexWrap: 'wrap', gap: 8 },
  key: { width: 56, height: 48 },
  extras: { alignItems: 'center', gap: 8 },
  oneRow: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 6 },
});
