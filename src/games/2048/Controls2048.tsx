import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { DOUBLE_TAP_MS, PressShield } from '@/kit/messages/DoubleTapShield';
import { PillButton } from '@/play/kit/PillButton';
import type { BoosterKind } from '@/play/progress/boosters';
import { BoosterTray } from '@/play/progress/BoosterTray';
import { GameHelpButton } from '@/play/progress/GameHelpButton';
import type { useBoosters } from '@/play/progress/useBoosters';
import { useHasLasted } from '@/play/room/useHasLasted';
import { SoundService } from '@/play/sound/SoundService';

import type { Orient } from './hammerDrag';
import { LINE_NAMES } from './HammerHint';

type Props = {
  readonly kinds: readonly BoosterKind[];
  readonly boosters: ReturnType<typeof useBoosters>;
  readonly isPlaying: boolean;
  /** Whether a row or a column is selected for the hammer. */
  readonly line: Orient | null;
  readonly onArm: (kind: BoosterKind) => void;
  readonly onFire: (kind: BoosterKind) => void;
  readonly onClearLine: () => void;
  readonly onHelp: () => void;
  /** Practice only. */
  readonly onNewGame?: () => void;
};

/** The controls under the board: the booster tray, or Cancel and Confirm while a line is selected for the hammer. */
export function Controls2048({
  kinds,
  boosters,
  isPlaying,
  line,
  onArm,
  onFire,
  onClearLine,
  onHelp,
  onNewGame,
}: Props) {
  const { bottom } = useSafeAreaInsets();
  // A shield over the whole window would take the next swipe too.
  const isTraySettled = useHasLasted(line === null, DOUBLE_TAP_MS);
  return (
    <View style={[styles.controls, { paddingBottom: bottom + 10 }]}>
      {line ? (
        <View style={[styles.row, styles.confirm]}>
          <PillButton label="Cancel hammer" onPress={boosters.disarm} text="Cancel" />
          <PillButton
            icon="hammer"
            isMain
            label={`Confirm clear ${LINE_NAMES[line].toLowerCase()}`}
            onPress={onClearLine}
            text={`Clear this ${LINE_NAMES[line]}`}
          />
        </View>
      ) : (
        <>
          <BoosterTray
            armed={boosters.armed}
            disabled={!isPlaying}
            inventory={boosters.inventory}
            kinds={kinds}
            onArm={onArm}
            onFire={onFire}
          />
          <View style={styles.row}>
            <GameHelpButton onPress={onHelp} />
            {onNewGame ? (
              <PillButton
                disabled={!isPlaying}
                icon="refresh"
                label="Start a new practice game"
                onPress={() => {
                  SoundService.play('button');
                  onNewGame();
                }}
                text="New game"
              />
            ) : null}
          </View>
          {isTraySettled ? null : <PressShield />}
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  controls: { gap: 10, paddingTop: 8, paddingHorizontal: 12 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 10 },
  // As tall as the controls that it replaces, so that the board doesn't jump.
  confirm: { minHeight: 90 },
});
