/*
 * Lays out the runner game: backdrop, moving world, touch layer, HUD, boosters and covers, stacked
 * in that order. `useJungleDash` supplies the run, the stage's measures and two shared values,
 * `distance` and `runnerY`, which the scene's parts read in animated styles, so motion needs no
 * React render. Touches and keys go the other way, through one input object built on the room's
 * board.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { shallowEqual } from 'react-redux';

import { GameOverlays } from '@/games/GameOverlays';
import { BiomeBackdrop } from '@/games/runner-kit/scenery/BiomeBackdrop';
import { levelProgress } from '@/games/runner-kit/screen/levelProgress';
import { Gradient } from '@/kit/controls/Gradient';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { sceneArt, tieredScene } from '@/play/art/gameArt';
import { type Room, type RoomProps, useBoard } from '@/play/attempt/useGameRoom';
import { AttemptCovers } from '@/play/kit/AttemptCovers';
import { AttemptBadge, ImmersiveHud, LevelPill } from '@/play/kit/ImmersiveHud';
import { JuiceOverlay } from '@/play/kit/JuiceOverlay';
import { BoosterTray } from '@/play/progress/BoosterTray';
import { GameHelpButton } from '@/play/progress/GameHelpButton';
import { MasteryTitle } from '@/play/progress/MasteryTitle';
import { GameShell } from '@/play/room/GameShell';
import { useGameShellInsets } from '@/play/room/roomContext';
import { useContentInsets } from '@/play/room/useContentInsets';

import { biomeForLevel, type JungleDashState, spanForLevel } from './engine';
import { gameRules } from './gameRules';
import { JungleControls } from './JungleControls';
import { JungleGround } from './JungleGround';
import { createJungleInput } from './jungleInput';
import { JungleWorld } from './JungleWorld';
import { Juni } from './Juni';
import { useJungleDash } from './useJungleDash';

/** Behind the HUD: the jungle's skies are bright. */
const SCRIM = ['rgba(4,10,20,0.6)', 'rgba(4,10,20,0)'] as const;
/**
 * The split into two components makes the hooks of `JungleDash` run below `GameShell` in the tree,
 * where they can read what is provided there.
 */
export default function JungleDashScreen(props: RoomProps) {
  return (
    <GameShell lockOrientation="landscape" scene={sceneArt(tieredScene('vavadi-rozi-scene-1'))} slug={gameRules.slug}>
      <JungleDash {...props} />
    </GameShell>
  );
}

function JungleDash(props: RoomProps) {
  const { colors } = useAppTheme();
  // Besides placing the HUD, this sets the scrim's height, which is 96 more than the inset, so the
  // shade reaches below the top edge.
  const topInset = useGameShellInsets();
  const { bottom } = useContentInsets();
  const { run, stage, tray, distance, runnerY } = useJungleDash(props);
  const { room, level, bestLevel, guide, effects } = run;
  const { attachOverlay, shakeStyle } = effects;
  // Created once and kept for the life of the screen. `JungleControls` builds its gesture only
  // from the first input it gets, so a new object here would leave touches acting on the old one
  // while the keys used the new one.
  const [input] = useState(() => createJungleInput(room.board));
  // Used for two boxes that cover the same area. The world's box also gets `shakeStyle`; the box
  // of the juice overlay doesn't, so effects drawn there line up with the stage but stay still
  // when the world shakes.
  const stageBox = [styles.stage, { left: stage.x, top: stage.y, width: stage.width, height: stage.height }];

  // The order of the children decides what is drawn on top and what gets a touch. The touch layer
  // lies above the scene but below the HUD and the dock, so their buttons are pressed first. Both
  // stage boxes ignore touches, and the dock is `box-none`: the gaps between its children let a
  // swipe through to the controls. The attempt badge sits in the dock beside the boosters, so the
  // HUD is told not to draw its own.
  return (
    <View style={styles.screen}>
      <BiomeBackdrop biome={biomeForLevel(level)} ground="#123B22" slug={gameRules.slug} />
      <Gradient colors={SCRIM} direction="down" style={{ height: topInset + 96 }} />
      <Animated.View pointerEvents="none" style={[stageBox, shakeStyle]}>
        <JungleGround distance={distance} stage={stage} />
        <JungleWorld distance={distance} room={room} stage={stage} />
        <Juni room={room} runnerY={runnerY} stage={stage} />
      </Animated.View>
      <JungleControls input={input} isPlaying={room.isPlaying} />
      <View pointerEvents="none" style={stageBox}>
        <JuiceOverlay ref={attachOverlay} />
      </View>
      <ImmersiveHud
        {...room.hud}
        compact
        corners={
          <>
            <MasteryTitle level={level + 1} showLevel size="xs" style={styles.title} />
            <GameHelpButton compact label="Help" onPress={guide.open} />
          </>
        }
        extraPills={<Level accent={colors.jungleCyan} room={room} />}
        showAttemptBadge={false}
        topInset={topInset}
      />
      <View pointerEvents="box-none" style={[styles.dock, { bottom: bottom + 10 }]}>
        <BoosterTray {...tray} startDrag={input.startDrag} />
        <AttemptBadge {...room.hud} />
      </View>
      <AttemptCovers goOn="keep running" room={room} />
      <GameOverlays
        accent={colors.jungleCyan}
        bestLevel={bestLevel}
        guide={guide}
        hint={['Swipe up to jump · down to slide', '↑ jump · hold ↓ to slide']}
        label="Get ready to run"
        level={level}
        room={room}
      />
    </View>
  );
}

function Level({ room, accent }: { readonly room: Room<JungleDashState>; readonly accent: string }) {
  // Subscribing here rather than in the screen means that progress within a level renders only
  // this pill. `shallowEqual` compares the fields, so a new object with the same values doesn't
  // count as a change.
  const progress = useBoard(room, (state) => levelProgress(state, spanForLevel(state.level)), shallowEqual);
  return (
    <View pointerEvents="none">
      <LevelPill {...progress} accent={accent} />
    </View>
  );
}

/**
 * The dock is anchored by its bottom edge and may wrap, so on a narrow screen the badge moves to a
 * second row and the dock grows upwards instead of running off the sides.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  stage: { position: 'absolute' },
  title: { alignSelf: 'center', pointerEvents: 'none' },
  dock: {
    position: 'absolute',
    alignSelf: 'center',
    maxWidth: '100%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
  },
});
