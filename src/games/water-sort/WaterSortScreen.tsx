/*
 * Shows one run of the game and connects its controls. The run's state lives in the room, and
 * small selectors read from it what the header, buttons and rack show. Tube count, window width
 * and measured area give one layout, which goes both to the rack and to the move hook, so that
 * effects land where the tubes are drawn. Taps, undo and restart go through that hook, which
 * returns the selection and the pour being shown.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { type AreaSize, BoardArea } from '@/games/BoardArea';
import { GameTable } from '@/games/GameTable';
import { AppText } from '@/kit/controls/AppText';
import { useSceneArt } from '@/play/art/useSceneArt';
import type { RoomGame } from '@/play/attempt/roomTypes';
import { type RoomProps, useBoard, useGameRoom } from '@/play/attempt/useGameRoom';
import { JuiceOverlay } from '@/play/kit/JuiceOverlay';
import { PillButton } from '@/play/kit/PillButton';
import { useBoardEffects } from '@/play/kit/useBoardEffects';
import { MasteryTitle } from '@/play/progress/MasteryTitle';
import { GameShell } from '@/play/room/GameShell';

import { isTubeComplete, type WaterSortState } from './engine';
import { gameRules } from './gameRules';
import { Rack } from './Rack';
import { LIFT, rackLayout } from './rackLayout';
import { useWaterMoves } from './useWaterMoves';

/**
 * The flag goes on a copy because randomPlayer uses gameRules too.
 */
const GAME: RoomGame<WaterSortState> = { ...gameRules, isEndGentle: true };

export default function WaterSortScreen(props: RoomProps) {
  return (
    <GameShell scene={useSceneArt('water-sort-scene-v2')} sceneDim={0.7} slug={GAME.slug}>
      <WaterSort {...props} />
    </GameShell>
  );
}

function WaterSort(props: RoomProps) {
  const { bottom } = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  // Undefined until BoardArea reports a size; until then rackLayout has no height limit and goes
  // by the window's width.
  const [area, setArea] = useState<AreaSize>();
  const { effects, juiceRef, shakeStyle } = useBoardEffects();

  const room = useGameRoom(GAME, props);
  // Counts from 1; GameTable's level prop gets the zero-based number back.
  const level = useBoard(room, GAME.level);
  const colours = useBoard(room, (state) => state.colours);
  // Solving a board deals the next one in the same state change, so with three colours the count
  // goes from 2 of 3 straight to the new board's count.
  const completed = useBoard(room, (state) => state.tubes.filter(isTubeComplete).length);
  const undos = useBoard(room, (state) => state.undos);
  // A solved board empties the stack, so a new board starts with Undo disabled even when undos are
  // left.
  const hasPoured = useBoard(room, (state) => state.undoStack.length > 0);
  // Board 1 has three colours and two spares, so five tubes in one row; board 2 has six, which
  // rackLayout splits into two rows of three.
  const tubeCount = useBoard(room, (state) => state.tubes.length);
  const layout = rackLayout(tubeCount, width, area);
  const { selected, isStuck, shownPour, tap, undoPour, restart } = useWaterMoves(room, { ...effects, layout });
  const isPouring = shownPour !== null;

  return (
    <GameTable
      accent={effects.colors.cta}
      bestLevel={level}
      controls={
        <View style={[styles.controls, { paddingBottom: bottom + 12 }]}>
          <Message hasSelection={selected !== null} isStuck={isStuck && room.endReason === null} />
          <View style={styles.actions}>
            <PillButton
              badge={undos}
              busy={isPouring}
              disabled={undos === 0 || !hasPoured}
              icon="arrow-undo"
              isLarge
              label={`Undo, ${undos} left`}
              onPress={undoPour}
              text="Undo"
            />
            <PillButton
              busy={isPouring}
              disabled={!room.isPlaying}
              icon="refresh"
              isLarge
              label="Restart"
              onPress={restart}
              text="Restart"
            />
          </View>
        </View>
      }
      goal={<MasteryTitle level={level} style={styles.title} />}
      hint={['Tap a jar to pour', 'Number keys pick up and pour · U undo']}
      level={level - 1}
      objective={{ current: completed, total: colours, label: `Board ${level}`, icon: 'flask' }}
      room={room}
    >
      <BoardArea onSize={setArea} room={room}>
        <Animated.View style={[styles.rack, shakeStyle]}>
          <Rack layout={layout} onTap={tap} room={room} selected={selected} shownPour={shownPour} />
          <JuiceOverlay ref={juiceRef} />
        </Animated.View>
      </BoardArea>
    </GameTable>
  );
}

/**
 * Being stuck takes precedence over a selection. The caller passes it only while the run has no
 * end reason, so the advice to undo or restart is not given after the end.
 */
function Message({ isStuck, hasSelection }: { readonly isStuck: boolean; readonly hasSelection: boolean }) {
  const how = hasSelection ? 'Tap another tube to pour' : 'Tap a tube to pick it up';
  return (
    <AppText
      aria-live="polite"
      center
      color={isStuck ? 'dangerBright' : '#CFD6F5'}
      family="poppins"
      size={isStuck ? 13 : 12}
      style={styles.message}
      weight={isStuck ? 'semiBold' : 'regular'}
    >
      {isStuck ? 'No moves left — undo a pour or restart the board' : how}
    </AppText>
  );
}

/**
 * The rack's top margin is LIFT, so a picked-up tube in the top row has room to rise; rackLayout
 * takes the same amount off the height.
 */
const styles = StyleSheet.create({
  title: { alignSelf: 'center' },
  rack: { marginTop: LIFT },
  controls: { gap: 12, paddingTop: 8, paddingHorizontal: 8 },
  message: { lineHeight: 18 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 14 },
});
