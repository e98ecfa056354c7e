/*
 * Lays out a run of the shooter: the 3D scene at the bottom, then the sights, the look surface and
 * the controls, and the covers and overlays on top. One hook owns the run, and the layers share
 * its room, gestures and cues.
 */
import { useIsFocused } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';

import { GameOverlays } from '@/games/GameOverlays';
import { type RoomProps, useBoard } from '@/play/attempt/useGameRoom';
import { AttemptCovers } from '@/play/kit/AttemptCovers';
import { JuiceOverlay } from '@/play/kit/JuiceOverlay';
import { GameCanvas } from '@/play/loop/GameCanvas';
import { GameShell } from '@/play/room/GameShell';

import { gameRules } from './gameRules';
import { ControlDock } from './hud/ControlDock';
import { EdgeArrows } from './hud/EdgeArrows';
import { FirePad } from './hud/FirePad';
import { INK } from './hud/ink';
import { Sights } from './hud/Sights';
import { TopHud } from './hud/TopHud';
import { OUTPOST_CAMERA, OutpostScene } from './scene/OutpostScene';
import { useOutpostStrike } from './useOutpostStrike';

/**
 * The first wording is for touch, the second for a mouse and keyboard.
 */
const HINT = [
  'Drag or tap a soldier to aim · hold FIRE to shoot · Duck',
  'Drag or click a soldier to aim · hold Space to shoot · C duck',
] as const;

/**
 * The run is a child of the shell, so its hooks run inside whatever the shell provides.
 */
export function OutpostStrikeScreen(props: RoomProps) {
  return (
    <GameShell lockOrientation="landscape" music="entry" slug={gameRules.slug}>
      <OutpostStrike {...props} />
    </GameShell>
  );
}

/** Layers are listed back to front. Those after the look surface handle their own touches. */
function OutpostStrike(props: RoomProps) {
  const { room, level, guide, look, gestures, actions, cues, attachJuice, hitMarker, hurt } = useOutpostStrike(props);
  const bestLevel = useBoard(room, gameRules.level);
  // A screen stays mounted while another one covers it, so the canvas has to be paused explicitly.
  const isFocused = useIsFocused();
  // The scene gets `room.live` as a function and can read the newest state without a render of
  // this component. `collapsable={false}` keeps Android from removing the empty view, which the
  // gesture needs as its target.
  return (
    <View style={styles.screen}>
      <GameCanvas active={isFocused && !room.isInBackground} camera={OUTPOST_CAMERA}>
        <OutpostScene cues={cues} getState={room.live} />
      </GameCanvas>
      <Sights hitMarker={hitMarker} hurt={hurt} room={room} />
      <GestureDetector gesture={gestures.surface}>
        <View collapsable={false} style={StyleSheet.absoluteFill} />
      </GestureDetector>
      <EdgeArrows look={look} room={room} />
      <JuiceOverlay ref={attachJuice} />
      <TopHud onHelp={guide.open} room={room} />
      <FirePad gesture={gestures.firePad} room={room} />
      <ControlDock actions={actions} look={look} room={room} />
      <AttemptCovers goOn="carry on" room={room} />
      <GameOverlays accent={INK.accent} bestLevel={bestLevel} guide={guide} hint={HINT} level={level} room={room} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: '#0B0D10' } });
