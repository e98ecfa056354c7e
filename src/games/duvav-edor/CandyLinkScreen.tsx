/*
 * Builds the candy linking screen: the outer component supplies the scene and music, and the inner
 * one holds the state. The measured area gives one grid, which the board, the link layer and the
 * effects share, so that marks and bursts land on the candies. Touches go from the link layer to
 * the moves hook, which works on the room, and components that read the room show the result.
 */
import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import Animated from 'react-native-reanimated';

import { type AreaSize, BoardArea } from '@/games/BoardArea';
import type { CellGrid } from '@/games/cellGrid';
import { GameTable } from '@/games/GameTable';
import { useIsTurned } from '@/kit/theme/useIsTurned';
import { useSceneArt } from '@/play/art/useSceneArt';
import { type Room, type RoomProps, useBoard, useGameRoom, useRoomParts } from '@/play/attempt/useGameRoom';
import { JuiceOverlay } from '@/play/kit/JuiceOverlay';
import { useBoardEffects } from '@/play/kit/useBoardEffects';
import { useGameGuide } from '@/play/progress/useGameGuide';
import { GameShell } from '@/play/room/GameShell';

import { Board } from './Board';
import { CandyControls } from './CandyControls';
import { candyGrid } from './candyGrid';
import { CandyHud } from './CandyHud';
import type { CandyLinkState } from './engine';
import { gameRules } from './gameRules';
import { BoardTray } from './Glass';
import { bandForLevel, tourForLevel } from './guide';
import { LinkLayer } from './LinkLayer';
import { OrderBanner } from './OrderBanner';
import { useCandyMoves } from './useCandyMoves';

const HINT = 'Drag to link candies';
/** Below this height the full HUD and two rows of controls would leave the board too small for a finger. */
const TIGHT_WINDOW = 760;

export default function CandyLinkScreen(props: RoomProps) {
  return (
    <GameShell music="candy" scene={useSceneArt('duvav-edor-scene-v2')} sceneDim={0.56} slug={gameRules.slug}>
      <CandyLinkGame {...props} />
    </GameShell>
  );
}

function CandyLinkGame(props: RoomProps) {
  const { width, height } = useWindowDimensions();
  // An upright window 740 high is tight, but a turned one is not, whatever its height.
  const isTight = !useIsTurned() && height < TIGHT_WINDOW;
  const [area, setArea] = useState<AreaSize>();
  // Until the area is measured, the full width and half the height stand in for it. A 390 by 800
  // window then gives the grid at most 354 by 370 to fit into.
  const grid = candyGrid(area ?? { width, height: height / 2 });
  const { effects, juiceRef, shakeStyle } = useBoardEffects();

  const room = useGameRoom(gameRules, props);
  const level = useBoard(room, (state) => state.level);
  // The effects and the grid go in as one object, because the effect functions need both to place
  // their texts and bursts.
  const { boosters, banner, hideBanner, link, tap, shuffle } = useCandyMoves(room, { ...effects, grid });
  const guide = useGameGuide({
    storageKey: gameRules.slug,
    level,
    ready: room.isPlaying,
    guideForLevel: tourForLevel,
    bandForLevel,
  });
  // An open tour counts as open help for the room.
  useRoomParts(room, { isHelpOpen: guide.tour !== null });

  // The link layer comes after the board, so it lies on top and gets the touches. Both are in the
  // shaken view and move together.
  return (
    <GameTable
      accent={effects.colors.cta}
      bestLevel={level + 1}
      controls={
        <CandyControls
          boosters={boosters}
          isPlaying={room.isPlaying}
          isTight={isTight}
          onHelp={guide.open}
          onShuffle={shuffle}
        />
      }
      guide={guide}
      hint={[HINT, HINT]}
      level={level}
      renderHud={(topInset) => <CandyHud isTight={isTight} room={room} topInset={topInset} />}
      room={room}
    >
      <BoardArea onSize={setArea} room={room}>
        <BoardTray>
          <Animated.View style={shakeStyle}>
            <ShownBoard grid={grid} room={room} />
            <LinkLayer
              grid={grid}
              isArmed={() => boosters.latestArmed() !== null}
              onLink={link}
              onTap={tap}
              room={room}
            />
            <JuiceOverlay ref={juiceRef} />
          </Animated.View>
        </BoardTray>
        {banner === null ? null : <OrderBanner key={banner} level={banner} onDone={hideBanner} />}
      </BoardArea>
    </GameTable>
  );
}

/**
 * Reads the tiles in a component of its own, so that new tiles alone need not render the whole
 * table.
 */
function ShownBoard({ room, grid }: { readonly room: Room<CandyLinkState>; readonly grid: CellGrid }) {
  const tiles = useBoard(room, (state) => state.tiles);
  return <Board grid={grid} tiles={tiles} />;
}
