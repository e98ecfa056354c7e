/*
 * Puts the game's screen together: it runs the room, measures the space for the board and hands
 * room, level and grid to the parts that draw and read touches. Gestures go through `useGemMoves`
 * to the room, and the drawing parts read the new state from that room. The hooks build on one
 * another: the room gives the level, and the level drives the tours, the banner and the king's
 * mood.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';

import { type AreaSize, BoardArea } from '@/games/BoardArea';
import { GameTable } from '@/games/GameTable';
import { useIsTurned } from '@/kit/theme/useIsTurned';
import { useSceneArt } from '@/play/art/useSceneArt';
import type { RoomGame } from '@/play/attempt/roomTypes';
import { type RoomProps, useBoard, useGameRoom, useRoomParts } from '@/play/attempt/useGameRoom';
import { JuiceOverlay } from '@/play/kit/JuiceOverlay';
import { useBoardEffects } from '@/play/kit/useBoardEffects';
import { GameShell } from '@/play/room/GameShell';

import { ActionRow } from './ActionRow';
import { ChapterBanner, useChapterBanner } from './ChapterBanner';
import { chapterOf } from './chapters';
import { DoruZez } from './DoruZez';
import type { GemTumbleState } from './engine';
import { gameRules } from './gameRules';
import { GemBoard } from './GemBoard';
import { gemGrid } from './gemGrid';
import { GemTumbleHud } from './GemTumbleHud';
import { KingHeader } from './KingHeader';
import { useGemMoves } from './useGemMoves';
import { useKingMood } from './useKingMood';
import { useLevelTours } from './useLevelTours';

/**
 * Built once outside the components, so `useGameRoom` gets the same object at every render.
 */
const GAME: RoomGame<GemTumbleState> = { ...gameRules, isEndGentle: true };
const HINT = 'Swap to match 3+';
/**
 * The drawing and the guide's `mascotSize` both take this number, so that the room kept for the
 * king fits him.
 */
const KING_ON_CARD = 72;

/**
 * The hooks that hold the game's state sit in the inner component, so their updates don't render
 * this one and the shell again.
 */
export default function VurivIzureScreen(props: RoomProps) {
  return (
    <GameShell scene={useSceneArt('vuriv-izure-scene')} slug={GAME.slug}>
      <VurivIzure {...props} />
    </GameShell>
  );
}

function VurivIzure(props: RoomProps) {
  const { width, height } = useWindowDimensions();
  const [area, setArea] = useState<AreaSize>();
  // Until `BoardArea` reports its size, the grid is estimated from the window less 300 points of
  // height, so that there is a board to draw at the first render. A window 800 high gives 500.
  const grid = gemGrid(area ?? { width, height: height - 300 });
  const { effects, juiceRef, shakeStyle } = useBoardEffects();
  const { cta } = effects.colors;

  const room = useGameRoom(GAME, props);
  const level = useBoard(room, (state) => state.level);
  const guide = useLevelTours(level, room.isPlaying);
  // An open tour counts as open help for the room, whether it came with the level or from the help
  // button.
  useRoomParts(room, { isHelpOpen: guide.tour !== null });
  // No deadline yet means that the countdown still covers the board, so the banner waits for the
  // deadline to be set.
  const banner = useChapterBanner(level, room.attempt.attemptDeadline !== null);
  const { mood, cheer } = useKingMood(level);
  // This must be the grid that `GemBoard` draws with, or a touch would reach another cell than the
  // one seen under the finger.
  const { selected, isArmed, toggleHammer, gesture } = useGemMoves(room, { ...effects, grid }, cheer);

  // The HUD fills the left column of a turned phone.
  const isTurned = useIsTurned();
  // The king is placed once: among the controls on a turned phone, otherwise as the table's goal.
  const king = <KingHeader mood={mood} room={room} />;

  // Board, touch layer and effects share the shaken view, so they move together. The touch layer
  // lies over the board, which ignores touches. It draws nothing, so `collapsable={false}` is
  // needed to keep Android from removing the view that the gesture is attached to.
  return (
    <GameTable
      accent={cta}
      bestLevel={level + 1}
      controls={
        <>
          {isTurned ? king : null}
          <ActionRow isArmed={isArmed} onHammer={toggleHammer} onHelp={guide.open} room={room} />
        </>
      }
      goal={isTurned ? null : king}
      guide={guide}
      guideLook={{
        mascot: <DoruZez pose="wave" size={KING_ON_CARD} />,
        mascotSize: KING_ON_CARD,
        tagColor: cta,
        ringColor: chapterOf(level).accent,
        keepsSkip: true,
      }}
      hint={[HINT, HINT]}
      level={level}
      renderHud={(topInset) => (
        <>
          <GemTumbleHud room={room} topInset={topInset} />
          <ChapterBanner banner={banner} topInset={topInset} />
        </>
      )}
      room={room}
    >
      <BoardArea onSize={setArea} room={room}>
        <Animated.View style={[styles.tray, shakeStyle]}>
          <GemBoard grid={grid} room={room} selected={selected} />
          <GestureDetector gesture={gesture}>
            <View collapsable={false} style={StyleSheet.absoluteFill} />
          </GestureDetector>
          <JuiceOverlay ref={juiceRef} />
        </Animated.View>
      </BoardArea>
    </GameTable>
  );
}

// At the top of its area, under the king.
const styles = StyleSheet.create({ tray: { marginTop: 10, marginBottom: 'auto' } });
