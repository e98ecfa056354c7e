/*
 * Puts the falling-block game on screen: the room holds the state, selectors read the parts that
 * the table shows, and gestures and keys share one set of moves. Those moves and the room's ticks
 * both report to the same effects, so a piece that settles by itself is celebrated through the
 * same stage as one the player drops. The layout depends on the measured board area, which feeds
 * the cell size back into the well and the effects.
 */
import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { shallowEqual } from 'react-redux';

import { type AreaSize, BoardArea } from '@/games/BoardArea';
import { GameTable } from '@/games/GameTable';
import { useSceneArt } from '@/play/art/useSceneArt';
import type { RoomGame } from '@/play/attempt/roomTypes';
import { type RoomProps, useBoard, useGameRoom, useRoomParts } from '@/play/attempt/useGameRoom';
import { useRoundState } from '@/play/attempt/useRoundState';
import { JuiceOverlay } from '@/play/kit/JuiceOverlay';
import { useBoardEffects } from '@/play/kit/useBoardEffects';
import { LevelBanner, type LevelUp } from '@/play/progress/LevelBanner';
import { useBoosters } from '@/play/progress/useBoosters';
import { useGameGuide } from '@/play/progress/useGameGuide';
import { GameShell } from '@/play/room/GameShell';
import { SoundService } from '@/play/sound/SoundService';

import { celebrateOutcome } from './celebrate';
import type { BlockDriftOutcome, BlockDriftState } from './engine';
import { gameRules } from './gameRules';
import { bandForLevel, guideForLevel } from './guide';
import { useWellInput } from './useWellInput';
import { Well } from './Well';
import { WellControls } from './WellControls';
import { WellHeader } from './WellHeader';
import { wellLayout } from './wellLayout';
import { type MoveMemory, wellMoves } from './wellMoves';

/** Ticks need a render only when the piece falls a row or settles, which changes its row or the queue. */
const GAME: RoomGame<BlockDriftState, BlockDriftOutcome> = {
  ...gameRules,
  drawEveryMs: 1000,
  // Without an active piece the first part reads `undefined`, so the key also changes when a piece
  // appears or goes. Column and rotation aren't in it: a change of those alone leaves the key as
  // it was.
  drawKey: ({ active, queue, rng }) => `${active?.row} ${queue.length} ${rng}`,
};
/**
 * The number of steps on the combo chip; longer combos keep it full.
 */
const COMBO_STEPS = 4;

export default function BlockDriftScreen(props: RoomProps) {
  return (
    <GameShell scene={useSceneArt('vidur-uzazo-scene-v2')} slug={GAME.slug}>
      <BlockDrift {...props} />
    </GameShell>
  );
}

function BlockDrift(props: RoomProps) {
  // Undefined until `BoardArea` reports a size, so the first layout has to work from the window
  // alone.
  const [area, setArea] = useState<AreaSize>();
  const { cell, previewCell, isWide, isCompact } = wellLayout(useWindowDimensions(), area);
  const { effects, juiceRef, shakeStyle } = useBoardEffects();

  const room = useGameRoom(GAME, props);
  const { isPlaying, round, canPlay, live, play } = room;
  // The engine counts levels from 1, while the guide and the table get them from 0: engine level 1
  // becomes 0.
  const level = useBoard(room, (state) => state.level - 1);
  const bestLevel = useBoard(room, GAME.level);
  // The selector builds a new object at each call, so it is compared by its fields; by identity,
  // an unchanged chip would look new every time.
  const comboChip = useBoard(room, comboChipOf, shallowEqual);
  const boosters = useBoosters(room, () => SoundService.play('powerup'));
  const guide = useGameGuide({
    storageKey: 'block_drift_guide_seen_v1',
    level,
    ready: isPlaying,
    guideForLevel,
    bandForLevel,
  });

  // Set through `stage.onLevelUp` and cleared when the banner is done. The banner is keyed by
  // level, so a second level-up during the first mounts a new banner instead of changing the old
  // one.
  const [levelUp, setLevelUp] = useRoundState<LevelUp | null>(round, null);
  const [memory, setMemory] = useState(() => freshMemory(round));
  // Drag and slow-time memory must not leak into the next round. Setting state during render makes
  // React render again before it shows anything, and the condition stops the loop, as the fresh
  // memory carries the new round.
  if (memory.round !== round) setMemory(freshMemory(round));
  // Shared by the moves and the tick outcomes, so both place their effects with the current cell
  // size.
  const stage = { ...effects, cell, onLevelUp: setLevelUp };
  const moves = wellMoves({ canPlay, live, play, spend: boosters.spend }, memory, stage);
  const gesture = useWellInput(moves, isPlaying);
  useRoomParts(room, {
    isHelpOpen: guide.tour !== null,
    tickMs: moves.tickMs,
    onTicks: (outcome) => celebrateOutcome(outcome, stage),
  });

  return (
    <GameTable
      accent={effects.colors.gem4}
      bestLevel={bestLevel}
      controls={
        <WellControls
          boosters={boosters}
          isBeside={isWide}
          isCompact={isCompact}
          moves={moves}
          onHelp={guide.open}
          room={room}
        />
      }
      goal={<WellHeader cell={previewCell} isStacked={isWide} room={room} />}
      guide={guide}
      hint={['Drag to slide · tap to rotate · flick down to drop', '← → move · ↑ rotate · ↓ drop · C hold']}
      isWide={isWide}
      level={level}
      objective={comboChip}
      room={room}
    >
      <BoardArea onSize={setArea} room={room}>
        <Animated.View style={shakeStyle}>
          <GestureDetector gesture={gesture}>
            <View accessible aria-label="The well" collapsable={false} role="img">
              <Well cell={cell} room={room} />
            </View>
          </GestureDetector>
          <JuiceOverlay ref={juiceRef} />
        </Animated.View>
        {levelUp ? <LevelBanner key={levelUp.level} levelUp={levelUp} onDone={() => setLevelUp(null)} /> : null}
      </BoardArea>
    </GameTable>
  );
}

function comboChipOf({ combo, lastMult }: BlockDriftState) {
  // No combo, no chip. A combo of 6 shows 4 of 4, but the label still carries the engine's own
  // multiplier.
  if (combo < 1) return null;
  return { current: Math.min(combo, COMBO_STEPS), total: COMBO_STEPS, label: `×${lastMult}`, icon: 'flame' as const };
}

function freshMemory(round: number): MoveMemory & { readonly round: number } {
  return { round, draggedBy: 0, slowUntil: 0 };
}
