/*
 * Puts the pool game together: the room holds the state, the layout gives the scale, and the cue
 * and the shot show are both built on the room. The show and the strike effects share one set of
 * board effects, whose juice overlay is mounted inside the table. Touch and keys steer the same
 * cue object, so both ways of playing lead to the same shot.
 */
import { StyleSheet, View } from 'react-native';

import { GameOverlays } from '@/games/GameOverlays';
import { sceneArt, tieredScene } from '@/play/art/gameArt';
import { type RoomProps, useBoard, useGameRoom } from '@/play/attempt/useGameRoom';
import { AttemptCovers } from '@/play/kit/AttemptCovers';
import { JuiceOverlay } from '@/play/kit/JuiceOverlay';
import { useBoardEffects } from '@/play/kit/useBoardEffects';
import { GameShell } from '@/play/room/GameShell';

import { POOL_GAME } from './poolGame';
import { PoolHud } from './PoolHud';
import { PoolTable } from './PoolTable';
import { RackBanner } from './RackBanner';
import { strikeEffects } from './shotEffects';
import { FineAimSlider, PowerSlider } from './ShotSliders';
import { useCue } from './useCue';
import { useCueKeys } from './useCueKeys';
import { useShotShow } from './useShotShow';
import { useTableLayout } from './useTableLayout';

/**
 * The game is a component of its own beneath the shell, so that what it renders, such as the HUD
 * with its insets, can read the shell's context.
 */
export default function PoolQuestScreen(props: RoomProps) {
  return (
    <GameShell lockOrientation="landscape" scene={sceneArt(tieredScene('duvo-vadod-scene'))} slug={POOL_GAME.slug}>
      <PoolQuest {...props} />
    </GameShell>
  );
}

function PoolQuest(props: RoomProps) {
  const room = useGameRoom(POOL_GAME, props);
  // Subscribes to the level alone. The overlays get it twice: as it is for the best level, and one
  // lower for the current one, so level 3 is passed as 3 and 2.
  const level = useBoard(room, POOL_GAME.level);
  // The layout works from measurements: the header, the chips and the table's area report to its
  // handlers, and the scale, lifts and margin come back from it.
  const layout = useTableLayout();
  const { pxPerUnit } = layout;
  const { effects, juiceRef, shakeStyle } = useBoardEffects();
  // Effects need the scale as well, because shots are described in table units and drawn in
  // pixels.
  const felt = { ...effects, pxPerUnit };
  // The banner below is keyed by the show's level, so a new level mounts a new banner with its own
  // timer.
  const show = useShotShow(room, felt);
  const cue = useCue(room, (at, power) => strikeEffects(felt, at, power));
  useCueKeys(cue, room.isPlaying);

  return (
    <View style={[styles.screen, { paddingBottom: layout.bottomMargin }]}>
      <View onLayout={layout.onHeaderLayout}>
        <PoolHud chipsLift={layout.chipsLift} onChipsLayout={layout.onChipsLayout} room={room} />
      </View>
      <View style={styles.row}>
        <PowerSlider cue={cue} />
        <View onLayout={layout.onAreaLayout} style={styles.area}>
          <View style={styles.centred}>
            <PoolTable boardLift={layout.boardLift} cue={cue} pxPerUnit={pxPerUnit} shakeStyle={shakeStyle} show={show}>
              <JuiceOverlay ref={juiceRef} />
              {show.bannerLevel === null ? null : (
                <RackBanner key={show.bannerLevel} level={show.bannerLevel} onDone={show.onBannerDone} />
              )}
              <AttemptCovers room={room} />
            </PoolTable>
          </View>
        </View>
        <FineAimSlider cue={cue} />
      </View>
      <GameOverlays
        accent={effects.colors.cta}
        bestLevel={level}
        hint={['Drag the table to aim', '← → aim · ↑ ↓ fine · hold Space to strike']}
        level={level - 1}
        room={room}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  row: { flex: 1, flexDirection: 'row' },
  // The lower side pocket reaches out over the frame.
  area: { flex: 1, marginBottom: 13 },
  // Positioned absolutely, so that the table takes its size from the area and never changes the area's size.
  centred: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
