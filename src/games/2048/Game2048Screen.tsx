/*
 * Runs a round of 2048 on screen and turns swipes into moves. A swipe reaches `move`, which
 * applies it to the room's live state, plays the result back into the room and then adds the
 * effects and the level banner. One grid, computed from the window and the free area, places the
 * board, the hammer's band and the bursts, so they line up. While the hammer is armed, swipes no
 * longer move tiles, and its hint takes the place of the goal.
 */
import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { BoardArea } from '@/games/BoardArea';
import { GameTable } from '@/games/GameTable';
import { TouchLayer } from '@/games/runner-kit/screen/TouchLayer';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { haptic } from '@/platform/haptics';
import { sceneArt, tieredScene } from '@/play/art/gameArt';
import { type RoomProps, useBoard, useGameRoom, useRoomParts } from '@/play/attempt/useGameRoom';
import { useRoundState } from '@/play/attempt/useRoundState';
import { JuiceOverlay, type JuiceOverlayHandle } from '@/play/kit/JuiceOverlay';
import { useScreenShake } from '@/play/kit/useScreenShake';
import { LevelBanner, type LevelUp } from '@/play/progress/LevelBanner';
import { LevelObjective } from '@/play/progress/LevelObjective';
import { crossedTier } from '@/play/progress/masteryTiers';
import { MasteryTitle } from '@/play/progress/MasteryTitle';
import { useBoosters } from '@/play/progress/useBoosters';
import { useGameGuide } from '@/play/progress/useGameGuide';
import { GameShell } from '@/play/room/GameShell';
import { SoundService } from '@/play/sound/SoundService';

import { Board } from './Board';
import { boardGrid } from './boardGrid';
import { celebrateMove } from './celebrateMove';
import { Controls2048 } from './Controls2048';
import { applyMove, type Direction, DIRECTIONS, type Game2048State, targetForLevel } from './engine';
import { gameRules } from './gameRules';
import { bandForLevel, guideForLevel } from './guide';
import { HammerBand } from './HammerBand';
import { HammerHint } from './HammerHint';
import { NewGameQuestion } from './NewGameQuestion';
import { useBoosterMoves } from './useBoosterMoves';
import { useInput2048 } from './useInput2048';

export default function Game2048Screen(props: RoomProps) {
  return (
    <GameShell scene={sceneArt(tieredScene('2048-scene'))} slug={gameRules.slug}>
      <Game2048 {...props} />
    </GameShell>
  );
}

function Game2048(props: RoomProps) {
  const { colors } = useAppTheme();
  const { width } = useWindowDimensions();
  // Undefined until `BoardArea` reports its size; the first grid comes from the window's width
  // alone.
  const [freeSide, setFreeSide] = useState<number>();
  const grid = boardGrid(width, freeSide);

  const room = useGameRoom(gameRules, props);
  const { isPlaying, round, canPlay, live, play } = room;
  const level = useBoard(room, (state) => state.level);
  const bestLevel = useBoard(room, gameRules.level);
  const juice = useRef<JuiceOverlayHandle>(null);
  const shake = useScreenShake();

  const boosters = useBoosters(room, () => {
    SoundService.play('powerup');
    juice.current?.float(grid.side / 2, 40, 'BOOSTER +1', { color: colors.tilePowerupBadge, fontSize: 18 });
  });
  // Set by `move` and cleared when the banner is done. The banner's key is its level, so another
  // level-up before then mounts a new banner.
  const [levelUp, setLevelUp] = useRoundState<LevelUp | null>(round, null);
  const guide = useGameGuide({
    storageKey: '2048_guide_seen_v1',
    level,
    ready: isPlaying,
    guideForLevel,
    bandForLevel,
  });
  useRoomParts(room, { isHelpOpen: guide.tour !== null });

  // Opens the question before a new game, which practice alone offers, and switches the swipes off
  // meanwhile.
  const [isAsking, setAsking] = useRoundState(round, false);
  const { aim, startAim, arm, clearLine, shuffle } = useBoosterMoves(room, boosters, {
    grid,
    // The overlay fills the same square as the board, so the grid's points need no conversion.
    burstAt(row, col) {
      const { x, y } = grid.centreOf(row, col);
      juice.current?.burst(x, y, { colors: [colors.tilePowerupBadge], count: 16 });
    },
    shake: shake.shake,
  });

  // Switches what stands beside or over the board, never what wraps it, so arming the hammer
  // doesn't mount the board anew.
  const isHammerArmed = boosters.armed === 'hammer';

  const move = (direction: Direction) => {
    // Asked through calls, because a swipe can come before the next render, when `isPlaying` and
    // `boosters.armed` from this one are out of date.
    if (!canPlay() || boosters.latestArmed()) return;
    // Taken before `play`, because the level-up below needs the level from before the move.
    const before = live();
    const result = applyMove(before, direction);
    // A swipe that shifts nothing gives a light tap and ends here, so it is not played as a move.
    if (!result.moved) return haptic('light');
    // The direction goes along as its place in `DIRECTIONS`, so reordering that list changes the
    // number sent for a swipe.
    play(result.state, 'move', DIRECTIONS.indexOf(direction));
    celebrateMove(result, { juice: juice.current, grid, colors, shake: shake.shake });
    if (!result.leveledUp) return;
    // The state counts levels from 0 and the screen from 1. Going from level 0 to 1 shows "2" in
    // the banner and checks the tiers between 1 and 2. A state without a level counts as 0.
    const { level: from = 0 } = before;
    const reached = result.level + 1;
    setLevelUp({ level: reached, tierUp: crossedTier(from + 1, reached) });
  };
  // Off while the question is open, so that input meant for it doesn't move the tiles behind it.
  const gesture = useInput2048({ enabled: isPlaying && !isAsking, onMove: move, startAim });

  return (
    <>
      <GameTable
        accent={colors.tile256}
        bestLevel={bestLevel}
        controls={
          <Controls2048
            boosters={boosters}
            isPlaying={isPlaying}
            kinds={boosters.kinds}
            line={isHammerArmed && aim.isPicked ? aim.orient : null}
            onArm={arm}
            onClearLine={clearLine}
            onFire={shuffle}
            onHelp={guide.open}
            onNewGame={room.attempt.isPractice ? () => setAsking(true) : undefined}
          />
        }
        goal={
          <View style={styles.level}>
            {isHammerArmed ? (
              <HammerHint aim={aim} />
            ) : (
              <>
                <Goal level={level} room={room} />
                <MasteryTitle level={level + 1} style={styles.title} />
              </>
            )}
          </View>
        }
        guide={guide}
        hint={['Swipe to merge tiles', 'Arrow keys or WASD to merge']}
        level={level}
        room={room}
      >
        <BoardArea onSize={(size) => setFreeSide(Math.min(size.width, size.height))} room={room}>
          <Animated.View style={[{ width: grid.side, height: grid.side }, shake.style]}>
            <LiveBoard room={room} size={grid.side} />
            {isHammerArmed ? <HammerBand aim={aim} grid={grid} /> : null}
            <TouchLayer gesture={gesture} />
            <JuiceOverlay ref={juice} />
          </Animated.View>
          {levelUp ? <LevelBanner key={levelUp.level} levelUp={levelUp} onDone={() => setLevelUp(null)} /> : null}
        </BoardArea>
      </GameTable>
      {isAsking ? <NewGameQuestion onClose={() => setAsking(false)} onNewGame={room.restart} /> : null}
    </>
  );
}

type LiveProps = { readonly room: Parameters<typeof useBoard<Game2048State, unknown>>[0] };

/**
 * Passes on the state's own array, whose identity tells `Board` whether the tiles have changed. A
 * selector that built a new array would make it look for ghosts again.
 */
function LiveBoard({ room, size }: LiveProps & { readonly size: number }) {
  return <Board size={size} tiles={useBoard(room, (state) => state.tiles)} />;
}

function Goal({ room, level }: LiveProps & { readonly level: number }) {
  const { tile256 } = useAppTheme().colors;
  // Takes the level as the state counts it, from 0, while the label below shows it from 1.
  const target = targetForLevel(level);
  const highest = useBoard(room, (state) => state.highestTile);
  return (
    <LevelObjective
      accent={tile256}
      current={highest}
      goalLabel={`Reach ${target}`}
      level={level + 1}
      showBar
      target={target}
    />
  );
}

/**
 * The level row's minimum height holds its place when the hammer's hint replaces the goal and
 * title.
 */
const styles = StyleSheet.create({
  level: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 67,
    paddingHorizontal: 12,
  },
  title: { alignSelf: 'center' },
});
