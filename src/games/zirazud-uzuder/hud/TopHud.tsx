import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { bossOf, KINDS, type OutpostState, waveProgress } from '@/games/zirazud-uzuder/engine';
import { gameRules } from '@/games/zirazud-uzuder/gameRules';
import { waveName } from '@/games/zirazud-uzuder/waveNames';
import { appFonts } from '@/kit/theme/appFonts';
import { useBoard } from '@/play/attempt/useGameRoom';
import { GameText } from '@/play/kit/GameText';
import { ImmersiveHud, LevelPill } from '@/play/kit/ImmersiveHud';
import { GameHelpButton } from '@/play/progress/GameHelpButton';
import { MasteryTitle } from '@/play/progress/MasteryTitle';
import { GAME_SHELL_CONTROL_INSET, useGameShellInsets } from '@/play/room/roomContext';

import { Gauge } from './Gauge';
import { INK, OUTLINED_TEXT } from './ink';
import type { InRoom } from './inRoom';

/** In a narrower window the title and Help don't fit beside the score and its pills, and go under them. */
const ONE_ROW_FROM = 800;

/** Score, wave and clock, the title, Help, and the commander's health. */
export function TopHud({ room, onHelp }: InRoom & { readonly onHelp: () => void }) {
  const topInset = useGameShellInsets();
  const { width } = useWindowDimensions();
  const level = useBoard(room, gameRules.level);
  return (
    <>
      <ImmersiveHud
        {...room.hud}
        compact
        extraPills={<WavePill room={room} />}
        showAttemptBadge={false}
        topInset={topInset}
      />
      <View pointerEvents="box-none" style={[styles.row, { top: topInset + (width < ONE_ROW_FROM ? 52 : 4) }]}>
        <MasteryTitle level={level} showLevel size="xs" style={styles.title} />
        <GameHelpButton compact label="Help" onPress={onHelp} />
      </View>
      <CommanderBar room={room} top={topInset + 56} />
    </>
  );
}

function WavePill({ room }: InRoom) {
  const pill = useBoard(room, wavePillOf, shallowEqual);
  return (
    <View pointerEvents="none">
      <LevelPill {...pill} accent={INK.accent} />
    </View>
  );
}

function wavePillOf(state: OutpostState) {
  const { done, total } = waveProgress(state);
  return { level: gameRules.level(state), label: waveName(state.wave, '/'), current: done, target: total };
}

function CommanderBar({ room, top }: InRoom & { readonly top: number }) {
  const hp = useBoard(room, (state) => bossOf(state)?.hp ?? 0);
  return hp > 0 ? (
    <View pointerEvents="none" style={[styles.commander, { top }]}>
      <GameText style={styles.name}>Commander</GameText>
      <Gauge color={INK.danger} height={6} share={hp / KINDS.boss.hp} width={220} />
    </View>
  ) : null;
}

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    left: GAME_SHELL_CONTROL_INSET,
    right: GAME_SHELL_CONTROL_INSET,
    zIndex: 10,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  title: { alignSelf: 'center', pointerEvents: 'none' },
  // No background plate, because it would hide the snipers who stand at this height.
  commander: { position: 'absolute', alignSelf: 'center', alignItems: 'center' },
  name: { ...OUTLINED_TEXT, fontFamily: appFonts.poppins.bold, fontSize: 11, lineHeight: 16 },
});
