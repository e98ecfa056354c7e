import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { shallowEqual } from 'react-redux';

import { GameOverlays, type GameOverlaysProps } from '@/games/GameOverlays';
import { spanForLevel } from '@/games/runner-kit/rules/laneScoring';
import { biomeForLevel } from '@/games/runner-kit/rules/levels';
import { BiomeBackdrop } from '@/games/runner-kit/scenery/BiomeBackdrop';
import { useIsTurned } from '@/kit/theme/useIsTurned';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';
import { AttemptCovers } from '@/play/kit/AttemptCovers';
import { AttemptBadge, ImmersiveHud } from '@/play/kit/ImmersiveHud';
import { JuiceOverlay } from '@/play/kit/JuiceOverlay';
import { GameHelpButton } from '@/play/progress/GameHelpButton';
import { LevelObjective } from '@/play/progress/LevelObjective';
import { MasteryTitle } from '@/play/progress/MasteryTitle';
import { useGameShellInsets } from '@/play/room/roomContext';

import { levelProgress } from './levelProgress';
import type { Run, RunState } from './useRunRoom';

export type LaneLook = Pick<GameOverlaysProps, 'accent' | 'label' | 'hint'> & {
  /** Behind the biome's scene. */
  readonly ground: string;
  /** The activity that the pause screen names when it asks the player to continue. */
  readonly activity: string;
};

type Props<S extends RunState, R extends { readonly state: S }> = {
  readonly run: Run<S, R>;
  readonly look: LaneLook;
  readonly controls: ReactNode;
  readonly extraPills?: ReactNode;
  readonly meter: ReactNode;
  /** Over the scene, at the level of the HUD: a dock or a prompt. */
  readonly overlay: ReactNode;
  /** The canvas and the hero. They shake together. */
  readonly children: ReactNode;
};

/** The layers of a 3D runner's screen, back to front. */
export function LaneTable<S extends RunState, R extends { readonly state: S }>(props: Props<S, R>) {
  const { run, look, controls, extraPills, meter, overlay, children } = props;
  const { room, level, bestLevel, guide, effects, hudBottom } = run;
  const { attachOverlay, shakeStyle } = effects;
  const { accent, label, hint, ground, activity } = look;
  const topInset = useGameShellInsets();
  const isTurned = useIsTurned();
  return (
    <View style={styles.table}>
      <BiomeBackdrop biome={biomeForLevel(level)} ground={ground} slug={room.sheet.gameSlug} />
      <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, shakeStyle]}>
        {children}
      </Animated.View>
      {controls}
      <View pointerEvents="none" style={styles.effects}>
        <JuiceOverlay ref={attachOverlay} />
      </View>
      <ImmersiveHud {...room.hud} extraPills={extraPills} showAttemptBadge={isTurned} topInset={topInset}>
        <View
          onLayout={({ nativeEvent: { layout } }) => hudBottom.set(layout.y + (isTurned ? 0 : layout.height))}
          pointerEvents="box-none"
          style={[styles.block, isTurned && styles.aside]}
        >
          {meter}
          <View pointerEvents="box-none" style={styles.row}>
            <MasteryTitle level={level + 1} showLevel size="xs" style={styles.title} />
            {/* A fourth pill would wrap on a small phone, and push the card over the horizon that obstacles come from. */}
            {isTurned ? null : <AttemptBadge {...room.hud} />}
            <GameHelpButton compact label="Help" onPress={guide.open} />
          </View>
          <LevelCard accent={accent} board={room.board} />
        </View>
      </ImmersiveHud>
      {overlay}
      <AttemptCovers goOn={`keep ${activity}`} room={room} />
      <GameOverlays
        accent={accent}
        bestLevel={bestLevel}
        guide={guide}
        hint={hint}
        label={label}
        level={level}
        room={room}
      />
    </View>
  );
}

function LevelCard<S extends RunState>({ board, accent }: Pick<Room<S>, 'board'> & { readonly accent: string }) {
  const { label, ...progress } = useBoard({ board }, progressOf, shallowEqual);
  return (
    <View pointerEvents="none">
      <LevelObjective {...progress} accent={accent} goalLabel={label} showBar style={styles.card} />
    </View>
  );
}

const progressOf = (state: RunState) => levelProgress(state, spanForLevel(state.level));

const styles = StyleSheet.create({
  table: { flex: 1 },
  // Over the HUD: on a short phone its level card reaches down to where the banners rise.
  effects: { ...StyleSheet.absoluteFill, zIndex: 11 },
  block: { width: 290, maxWidth: '100%', gap: 6, marginTop: 8 },
  // On a turned phone the middle is where the track and the hero are.
  aside: { alignSelf: 'flex-start', width: 220 },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  title: { alignSelf: 'center', pointerEvents: 'none' },
  card: { width: '100%', gap: 2, paddingVertical: 6, backgroundColor: 'rgba(16,12,40,0.72)' },
});
