/*
 * Draws the Sudoku game and connects its parts. The shell supplies the scene, and the component
 * inside it opens a room over the game's rules, then places the grid, the number pad and the hint
 * button around it. Figures on the screen are read from the room through selectors. A tap on a
 * cell goes to `select`, a key to `place` and the hint button to `hint`, which come from one hook.
 * The board area reports its measured size, which feeds the layout and so sets the cell size of
 * both grid and pad.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { type AreaSize, BoardArea } from '@/games/BoardArea';
import { GameTable } from '@/games/GameTable';
import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { sceneArt, tieredScene } from '@/play/art/gameArt';
import type { RoomGame } from '@/play/attempt/roomTypes';
import { type RoomProps, useBoard, useGameRoom, useRoomParts } from '@/play/attempt/useGameRoom';
import { JuiceOverlay } from '@/play/kit/JuiceOverlay';
import { PillButton } from '@/play/kit/PillButton';
import { useBoardEffects } from '@/play/kit/useBoardEffects';
import { GameHelpButton } from '@/play/progress/GameHelpButton';
import { MasteryTitle } from '@/play/progress/MasteryTitle';
import { useGameGuide } from '@/play/progress/useGameGuide';
import { GameShell } from '@/play/room/GameShell';

import { difficultyForPuzzle, MAX_MISTAKES, type SudokuState } from './engine';
import { gameRules } from './gameRules';
import { Grid } from './Grid';
import { GridBanner } from './GridBanner';
import { gridLayout } from './gridLayout';
import { bandForLevel, guideForLevel } from './guide';
import { NumberPad } from './NumberPad';
import { type Selection, useHasSelection } from './selection';
import { useSudokuMoves } from './useSudokuMoves';

/** The last wrong digit has its own heavy haptic. */
const GAME: RoomGame<SudokuState> = { ...gameRules, isEndGentle: true };
/**
 * Used twice: in the table's hint, and beside the hint button as long as no cell is selected.
 */
const HOW = 'Tap a cell, then a number';

export default function SudokuScreen(props: RoomProps) {
  return (
    <GameShell scene={sceneArt(tieredScene('sudoku-scene'))} slug={GAME.slug}>
      <Sudoku {...props} />
    </GameShell>
  );
}

function Sudoku(props: RoomProps) {
  const { bottom } = useSafeAreaInsets();
  // Undefined until the board area reports its size; until then the layout goes by the window's
  // width alone.
  const [area, setArea] = useState<AreaSize>();
  // For a window 390 wide and no measured area, 378 is free, a cell is floor((378 - 12) / 9) = 40,
  // and the board's side is 9 * 40 + 12 = 372.
  const layout = gridLayout(useWindowDimensions().width, area);
  const { effects, juiceRef, shakeStyle } = useBoardEffects();

  const room = useGameRoom(GAME, props);
  // Counts from 1, being `puzzleIndex + 1`. The banner, the table and the difficulty below count
  // from 0, so they get `level - 1`.
  const level = useBoard(room, GAME.level);
  const toFill = useBoard(room, (state) => state.toFill);
  // The goal shows `toFill - empties`: a grid dealt with 5 blanks that has 3 left reads 2 of 5.
  // Wrong digits never reach the board, so they don't count as progress.
  const empties = useBoard(room, (state) => state.board.filter((digit) => digit === 0).length);
  const mistakes = useBoard(room, (state) => state.mistakes);
  const hints = useBoard(room, (state) => state.hints);
  const { isPlaying } = room;
  const guide = useGameGuide({
    storageKey: 'sudoku_guide_seen_v1',
    level,
    ready: isPlaying,
    guideForLevel,
    bandForLevel,
  });
  // Has to follow the guide, whose `tour` it reads: the help counts as open for as long as there
  // is a tour.
  useRoomParts(room, { isHelpOpen: guide.tour !== null });
  // The effects and the layout travel as one object, in the shape of `Stage`, so a burst can be
  // placed on the centre of a cell at its present size.
  const { selection, select, place, hint } = useSudokuMoves(room, { ...effects, layout });

  return (
    <GameTable
      accent={effects.colors.cta}
      bestLevel={level}
      controls={
        <View style={[styles.controls, { paddingBottom: bottom + 12 }]}>
          <NumberPad cell={layout.cell} onDigit={place} room={room} selection={selection} />
          <View style={styles.actions}>
            <PillButton
              badge={hints}
              disabled={!isPlaying || hints === 0}
              icon="bulb"
              isLarge
              label={`Hint, ${hints} left`}
              onPress={hint}
              text="Hint"
            />
            <NextStep selection={selection} />
            <GameHelpButton compact onPress={guide.open} />
          </View>
        </View>
      }
      goal={
        <View pointerEvents="none" style={styles.goal}>
          <MasteryTitle level={level} style={styles.title} />
          <Mistakes count={mistakes} />
        </View>
      }
      guide={guide}
      guideAccent={effects.colors.primary}
      hint={[HOW, 'Arrows to move · 1–9 to place · H hint']}
      level={level - 1}
      objective={{
        current: toFill - empties,
        total: toFill,
        label: `Lv ${level} · ${difficultyForPuzzle(level - 1)}`,
        icon: 'grid',
      }}
      room={room}
    >
      <BoardArea onSize={setArea} room={room}>
        <Animated.View style={shakeStyle}>
          <Grid cell={layout.cell} onSelect={select} room={room} selection={selection} />
          <JuiceOverlay ref={juiceRef} />
          <GridBanner puzzleIndex={level - 1} />
        </Animated.View>
      </BoardArea>
    </GameTable>
  );
}

/**
 * Calls the selection hook in a component of its own, so a render that this call causes is limited
 * to the line of text.
 */
function NextStep({ selection }: { readonly selection: Selection }) {
  const hasSelection = useHasSelection(selection);
  return (
    <AppText center color="#CFD6F5" family="poppins" size={12} style={styles.how}>
      {hasSelection ? 'Pick a number to fill the cell' : HOW}
    </AppText>
  );
}

/**
 * Draws one icon for each allowed mistake: with a count of 2, indexes 0 and 1 are filled crosses
 * and the rest outlines. The row is a single image to a screen reader, with the count in its
 * label. The index can serve as the key because the icons never change in number or order.
 */
function Mistakes({ count }: { readonly count: number }) {
  return (
    <View accessible aria-label={`Mistakes: ${count} of ${MAX_MISTAKES}`} role="img" style={styles.mistakes}>
      <AppText color="#CFD6F5" family="poppins" size={13} style={styles.word} weight="medium">
        Mistakes
      </AppText>
      {Array.from({ length: MAX_MISTAKES }, (_, index) => (
        <Icon
          color={index < count ? 'danger' : 'mutedText'}
          key={index}
          name={index < count ? 'close-circle' : 'close-circle-outline'}
          size={18}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  goal: { alignItems: 'center', gap: 6, paddingBottom: 6 },
  title: { alignSelf: 'center' },
  mistakes: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  word: { marginRight: 5 },
  controls: { gap: 14, paddingTop: 8 },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    paddingHorizontal: 12,
  },
  how: { flexGrow: 1, flexBasis: 90, maxWidth: 220 },
});
