/*
 * Lays out the top of the shooter's HUD from the room's state. The shared HUD component gets the
 * title, Help and the wave pill as slots, and the commander's bar is placed separately below it.
 * The pill and the bar each select their own part of the state, so a change in wave progress or in
 * the commander's health needn't go through the parent.
 */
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
import { useGameShellInsets } from '@/play/room/roomContext';

import { Gauge } from './Gauge';
import { INK, OUTLINED_TEXT } from './ink';
import type { InRoom } from './inRoom';

/** On a phone held upright the HUD is higher. */
const UPRIGHT_BELOW = 560;

/** Score, wave and clock, the title, Help, and the commander's health. */
export function TopHud({ room, onHelp }: InRoom & { readonly onHelp: () => void }) {
  const topInset = useGameShellInsets();
  // The rules' own selector is passed as it is, so the title and the pill take the level from the
  // same function.
  const level = useBoard(room, gameRules.level);
  // Width decides, not orientation. At 400 wide the commander's bar starts 184 below the inset, at
  // 800 wide only 56 below it.
  const isUpright = useWindowDimensions().width < UPRIGHT_BELOW;
  return (
    <>
      <ImmersiveHud
        {...room.hud}
        compact
        corners={
          <>
            <MasteryTitle level={level} showLevel size="xs" style={styles.title} />
            <GameHelpButton compact label="Help" onPress={onHelp} />
          </>
        }
        extraPills={<WavePill room={room} />}
        showAttemptBadge={false}
        topInset={topInset}
      />
      <CommanderBar room={room} top={topInset + (isUpright ? 184 : 56)} />
    </>
  );
}

function WavePill({ room }: InRoom) {
  // `wavePillOf` builds a new object on each call. Compared by identity it would look changed
  // every time, so its fields are compared instead.
  const pill = useBoard(room, wavePillOf, shallowEqual);
  return (
    <View pointerEvents="none">
      <LevelPill {...pill} accent={INK.accent} />
    </View>
  );
}

function wavePillOf(state: OutpostState) {
  // The pill fills toward the wave's total, while its level comes from the rules.
  const { done, total } = waveProgress(state);
  return { level: gameRules.level(state), label: waveName(state.wave, '/'), current: done, target: total };
}

function CommanderBar({ room, top }: InRoom & { readonly top: number }) {
  // No commander and a commander at 0 health both give 0, which hides the bar. A fallen one
  // therefore loses the bar even if he is still in the state.
  const hp = useBoard(room, (state) => bossOf(state)?.hp ?? 0);
  return hp > 0 ? (
    <View pointerEvents="none" style={[styles.commander, { top }]}>
      <GameText style={styles.name}>Commander</GameText>
      <Gauge color={INK.danger} height={6} share={hp / KINDS.boss.hp} width={220} />
    </View>
  ) : null;
}

const styles = StyleSheet.create({
  title: { alignSelf: 'center', pointerEvents: 'none' },
  // No background plate, because it would hide the snipers who stand at this height.
  commander: { position: 'absolute', alignSelf: 'center', alignItems: 'center' },
  name: { ...OUTLINED_TEXT, fontFamily: appFonts.poppins.bold, fontSize: 11, lineHeight: 16 },
});
