import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ComponentProps, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BONUS_COLOR } from '@/games/runner-kit/screen/useRunEffects';
import { appFonts } from '@/kit/theme/appFonts';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';
import { GameText } from '@/play/kit/GameText';
import { ThumbButton } from '@/play/kit/ThumbButton';
import { BoosterTray } from '@/play/progress/BoosterTray';
import { useContentInsets } from '@/play/room/useContentInsets';

import { canSurge, type NovaRushState } from './engine';

type Props = {
  readonly room: Room<NovaRushState>;
  readonly tray: ComponentProps<typeof BoosterTray>;
  readonly onSurge: () => void;
};

/** From this width on, all four buttons fit in one row. */
const WIDE_DOCK = 536;
const INK = '#1B1140';

/** The three boosters and the surge button. */
export function NovaDock({ room, tray, onSurge }: Props) {
  const { bottom } = useContentInsets();
  const [isWide, setWide] = useState(false);
  const isReady = useBoard(room, canSurge) && room.isPlaying;
  const isSurging = useBoard(room, ({ surging }) => surging);
  const inFirstRow = isWide ? 0 : 2;
  return (
    <View
      onLayout={({ nativeEvent }) => setWide(nativeEvent.layout.width >= WIDE_DOCK)}
      pointerEvents="box-none"
      style={[styles.dock, { bottom: bottom + 10 }]}
    >
      {isWide ? null : <BoosterTray {...tray} fill kinds={tray.kinds.slice(0, inFirstRow)} />}
      <View pointerEvents="box-none" style={styles.row}>
        <BoosterTray {...tray} fill kinds={tray.kinds.slice(inFirstRow)} style={{ flex: isWide ? 3 : 1 }} />
        <ThumbButton
          actsOn="lift"
          isDisabled={!isReady}
          label="Warp surge"
          onPress={onSurge}
          startDrag={tray.startDrag}
          style={styles.surge}
        >
          <MaterialCommunityIcons color={INK} name="lightning-bolt" size={20} />
          <GameText style={styles.label}>{isSurging ? 'WARPING' : 'WARP'}</GameText>
        </ThumbButton>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  dock: { position: 'absolute', left: 14, right: 14, gap: 8 },
  row: { flexDirection: 'row', gap: 10 },
  surge: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 44,
    borderRadius: 22,
    backgroundColor: BONUS_COLOR,
  },
  label: { fontFamily: appFonts.poppins.extraBold, fontSize: 14, letterSpacing: 1, color: INK },
});
