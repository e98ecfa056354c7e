/*
 * Stacks the stage in paint order: ground, spiral, pit rim and beam lie under the chain, while the
 * projectile, the frog, the slow tint and the effects lie above it. The chain, the aim and the
 * projectile arrive as handles that are passed on to the layers that animate them. The arena
 * itself reads only the loaded colour and two warning states from the board.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

import { OrbLayer, type Orbs } from '@/games/physics/OrbLayer';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useBoard } from '@/play/attempt/useGameRoom';

import { AimBeam } from './AimBeam';
import { MARBLE_D } from './engine';
import { isInDanger, isSlow, type MarbleRoom } from './marbleGame';
import { Frog, Projectile } from './Shooter';
import { PitRing, SpiralTrack } from './SpiralTrack';
import type { Aim } from './useAimInput';
import type { FrogMood } from './useFrogMood';
import type { Shots } from './useShots';

/**
 * The side is in pixels. Positions in the chain are shares of that side, which is why OrbLayer
 * gets it as pxPerUnit.
 */
type Props = {
  readonly room: MarbleRoom;
  readonly side: number;
  readonly chain: Orbs;
  readonly aim: SharedValue<Aim>;
  readonly mood: FrogMood;
  readonly projectile: Shots['projectile'];
  /** The effects layer. */
  readonly children: ReactNode;
};

/** Marbles are drawn a little larger than they are, so that a chain overlaps. */
const DRAWN_MARBLE = 1.26 * MARBLE_D;

/** Draws everything on the stage. It takes no touches. */
export function MarbleArena({ room, side, chain, aim, mood, projectile, children }: Props) {
  const { colors } = useAppTheme();
  const loaded = useBoard(room, (state) => state.current);
  // Read once and given to both the pit's rim and the frog, so the two warn together.
  const danger = useBoard(room, isInDanger);
  const slow = useBoard(room, isSlow);
  // Hidden from screen readers and closed to touches, because MarbleScreen lays its own labelled
  // gesture surface over it.
  return (
    <View aria-hidden pointerEvents="none" style={StyleSheet.absoluteFill}>
      <View style={[styles.clipped, styles.ground]}>
        <View style={[StyleSheet.absoluteFill, { backgroundColor: colors.gameBoardSurface }]} />
        <SpiralTrack side={side} />
        <PitRing isInDanger={danger} side={side} />
        <AimBeam aim={aim} mood={mood} side={side} />
      </View>
      {/* Not clipped: the first marbles of the spiral reach a little over the stage's edge. */}
      <OrbLayer name="marble" orbs={chain} pxPerUnit={side} size={DRAWN_MARBLE * side} />
      <View style={styles.clipped}>
        <Projectile projectile={projectile} side={side} />
        <Frog aim={aim} isInDanger={danger} loaded={loaded} mood={mood} side={side} />
        {slow ? <View style={[styles.tint, { backgroundColor: colors.jungleCyan }]} /> : null}
        {children}
      </View>
    </View>
  );
}

/**
 * The clipped layers below and above the chain share one corner radius, so their rounded edges
 * line up. The tint is a full cover at 8 % opacity, which colours the stage without hiding the
 * marbles.
 */
const styles = StyleSheet.create({
  clipped: { ...StyleSheet.absoluteFill, borderRadius: 24, overflow: 'hidden' },
  ground: { backgroundColor: 'rgba(3,20,20,0.62)', boxShadow: '0 0 0 1px rgba(52,224,214,0.22)' },
  tint: { ...StyleSheet.absoluteFill, opacity: 0.08 },
});
