/*
 * Puts the marble game's screen together. Marble sizes a square stage, opens the room and links
 * effects, mood, shots and aim input, each built from the ones before it. Touch and keys both end
 * in the same shot and aim functions. The room calls back with new boards and tick results, which
 * move the chain and set off effects, while texts and controls read the board through selectors.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';

import { GameTable } from '@/games/GameTable';
import { useOrbs } from '@/games/physics/OrbLayer';
import { clamp } from '@/games/seeded/clamp';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { sceneArt, tieredScene } from '@/play/art/gameArt';
import { type RoomProps, useBoard, useGameRoom, useRoomParts } from '@/play/attempt/useGameRoom';
import { AttemptCovers } from '@/play/kit/AttemptCovers';
import { JuiceOverlay } from '@/play/kit/JuiceOverlay';
import { useBoardEffects } from '@/play/kit/useBoardEffects';
import { useKeyboardControls } from '@/play/kit/useKeyboardControls';
import { LevelObjective } from '@/play/progress/LevelObjective';
import { MasteryTitle } from '@/play/progress/MasteryTitle';
import { useGameGuide } from '@/play/progress/useGameGuide';
import { GameShell } from '@/play/room/GameShell';
import { useGameShellInsets } from '@/play/room/roomContext';

import { createChainGlide } from './chainGlide';
import { pointAt, quotaForLevel } from './engine';
import { bandForLevel, guideForLevel } from './guide';
import { MarbleArena } from './MarbleArena';
import { MarbleDock } from './MarbleDock';
import { type Stage, tickEffects } from './marbleEffects';
import { MARBLE_GAME, marbleColor, type MarbleRoom } from './marbleGame';
import { useAimInput } from './useAimInput';
import { useFrogMood } from './useFrogMood';
import { useShots } from './useShots';

/**
 * One keyboard step for nudgeAim: negative for left, positive for right. Holding the key repeats
 * the step, so this also sets how fast the aim turns.
 */
const KEY_TURN = 0.04;
/**
 * The smallest side in pixels. In a smaller area the stage sticks out and the area's hidden
 * overflow cuts it off.
 */
const MIN_SIDE = 240;

/**
 * Marble is a component of its own so that its call to useGameShellInsets runs below GameShell and
 * not beside it.
 */
export default function MarbleScreen(props: RoomProps) {
  return (
    <GameShell scene={sceneArt(tieredScene('marble-scene'))} slug={MARBLE_GAME.slug}>
      <Marble {...props} />
    </GameShell>
  );
}

function Marble(props: RoomProps) {
  const { colors } = useAppTheme();
  const window = useWindowDimensions();
  const topInset = useGameShellInsets();
  const [measured, setMeasured] = useState<{ readonly width: number; readonly height: number }>();
  // Until the first layout event, the stage is assumed to get 60 % of the height below the inset.
  // A 400 by 900 window with an inset of 100 gives 400 by 480, so the side is min(392, 474) = 392.
  const area = measured ?? { width: window.width, height: (window.height - topInset) * 0.6 };
  const side = Math.max(MIN_SIDE, Math.min(area.width - 8, area.height - 6));

  const room = useGameRoom(MARBLE_GAME, props);
  const level = useBoard(room, (state) => state.level);
  // A combo below 2 becomes 0, which hides the flame objective: a single clear is not yet a combo.
  const combo = useBoard(room, (state) => (state.combo >= 2 ? state.combo : 0));
  const guide = useGameGuide({
    storageKey: 'marble-guide-v1',
    level,
    ready: room.isPlaying,
    guideForLevel,
    bandForLevel,
  });

  const { effects, juiceRef, shakeStyle } = useBoardEffects();
  const mood = useFrogMood();
  // Rebuilt on every render, so shots and tick effects work with the current side after a resize.
  const stage: Stage = { ...effects, side, holdPose: mood.holdPose };
  const shots = useShots(room, stage);
  // Needs both mood and shots: aiming switches the frog's mood, and lifting the finger fires
  // through fireAt.
  const input = useAimInput({ side, isEnabled: room.canAim, onAiming: mood.setAiming, onFire: shots.fireAt });
  // Each action lists several names for its keys, characters as well as key codes. Turning repeats
  // while the key is held; shooting and swapping happen once per press.
  useKeyboardControls({
    enabled: room.isPlaying,
    bindings: [
      { keys: ['ArrowLeft', 'a', 'KeyA'], action: () => input.nudgeAim(-KEY_TURN), repeat: true },
      { keys: ['ArrowRight', 'd', 'KeyD'], action: () => input.nudgeAim(KEY_TURN), repeat: true },
      { keys: ['Space', ' ', 'ArrowUp', 'w', 'KeyW'], action: input.fireAtAim, repeat: false },
      { keys: ['s', 'KeyS', 'ArrowDown'], action: shots.swapNext, repeat: false },
    ],
  });

  const chain = useOrbs();
  // Passing the function as the initial state runs createChainGlide once per mount, and the same
  // glide then handles every board. Calling it in the render body would start a new one each time.
  const [glide] = useState(createChainGlide);
  // An open guide is reported as open help.
  useRoomParts(room, {
    isHelpOpen: guide.tour !== null,
    // Turns every marble's distance s along the path into a point in shares of the side and writes
    // the whole chain to the orbs, without going through React state.
    onBoard: (state) =>
      chain.set(
        glide(state).map(({ s, color }) => {
          const { u, v } = pointAt(s);
          return { x: u, y: v, color: marbleColor(color, colors) };
        }),
      ),
    onTicks: (result) => tickEffects(stage, result),
  });

  // Inside the shaking square the order matters: the arena takes no touches, the gesture surface
  // lies over it, and the covers come last so that they lie above both. The surface is not
  // collapsable, because the gesture detector needs a real native view to attach to.
  return (
    <GameTable
      accent={colors.jungleCyan}
      bestLevel={level + 1}
      controls={<MarbleDock onHelp={guide.open} room={room} shots={shots} />}
      goal={<LevelLine level={level} room={room} />}
      guide={guide}
      hint={['Drag to aim, lift to shoot', '← → aim · Space shoot · S swap']}
      level={level}
      objective={combo > 0 ? { current: combo, total: combo, label: `×${combo}`, icon: 'flame' } : null}
      room={room}
    >
      <View onLayout={({ nativeEvent: { layout } }) => setMeasured(layout)} style={styles.area}>
        <Animated.View style={[{ width: side, height: side }, shakeStyle]}>
          <MarbleArena aim={input.aim} chain={chain} mood={mood} projectile={shots.projectile} room={room} side={side}>
            <JuiceOverlay ref={juiceRef} />
          </MarbleArena>
          <GestureDetector gesture={input.gesture}>
            <View
              accessibilityLabel="Marble track. Drag to aim, lift to shoot."
              accessible
              collapsable={false}
              role="img"
              style={StyleSheet.absoluteFill}
            />
          </GestureDetector>
          <AttemptCovers room={room} />
        </Animated.View>
      </View>
    </GameTable>
  );
}

/**
 * Shows progress within the current level only. The board counts cleared marbles over the whole
 * run, so the count at the level's start is subtracted. With 57 cleared, a base of 40 and a quota
 * of 15 the result is 17, which the clamp shows as 15 of 15.
 */
function LevelLine({ room, level }: { readonly room: MarbleRoom; readonly level: number }) {
  const { jungleCyan } = useAppTheme().colors;
  const quota = quotaForLevel(level);
  const cleared = useBoard(room, (state) => state.marblesCleared - state.levelClearedBase);
  return (
    <View style={styles.level}>
      <MasteryTitle level={level + 1} style={styles.title} />
      <LevelObjective
        accent={jungleCyan}
        current={clamp(cleared, 0, quota)}
        goalLabel="Clear the wave"
        level={level + 1}
        showBar
        target={quota}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  level: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 12,
  },
  title: { alignSelf: 'center' },
});
