/*
 * Places obstacles and pickups at fixed positions along the run and slides their common container
 * against the distance. React renders only when the set of items changes; the motion in between
 * comes from the shared value alone. Obstacles pass through local state first, so the list drawn
 * can differ from the one in the game's state.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { CodeObstacle } from '@/games/runner-kit/scenery/CodeObstacle';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';

import type { JungleDashState } from './engine';
import type { StageLayout } from './stageLayout';
import { isSameWorld, withLastDropped, type WorldItem, worldOf } from './worldItems';

type Props = {
  readonly room: Room<JungleDashState>;
  readonly stage: StageLayout;
  readonly distance: SharedValue<number>;
};

/** The obstacles and pickups. Each is laid out once at its place along the run, and one shift moves them all. */
export function JungleWorld({ room, stage, distance }: Props) {
  const world = useBoard(room, worldOf, isSameWorld);
  const [drawn, setDrawn] = useState({ world, obstacles: world.obstacles });
  // Adjusts the state during the render, so the outdated list is never painted. Storing `world` is
  // what ends the repetition, so `useBoard` must return the same object until the world really
  // changes.
  if (drawn.world !== world) {
    // Another seed means another run, whose list starts empty so that no obstacle of the previous
    // run is carried over.
    const before = drawn.world.seed === world.seed ? drawn.obstacles : [];
    setDrawn({ world, obstacles: withLastDropped(before, world.obstacles) });
  }
  const { width } = stage;
  // An item at 3.5 on a stage 800 wide is laid out at 2800. When the distance is 3, the shift is
  // -2400 and the item appears at 400, the middle of the stage.
  const scrolling = useAnimatedStyle(() => ({ transform: [{ translateX: -distance.get() * width }] }));
  return (
    <Animated.View aria-hidden style={[StyleSheet.absoluteFill, scrolling]}>
      {[...drawn.obstacles, ...world.pickups].map((item) => (
        <Item {...item} key={item.id} stage={stage} />
      ))}
    </Animated.View>
  );
}

function Item({ look, at, w, h, bottom, stage }: WorldItem & { readonly stage: StageLayout }) {
  const width = w * stage.width;
  const height = h * stage.unit;
  // Horizontal values are in stage widths, vertical ones in height units above the ground, while
  // `top` counts downwards. With ground 300, unit 200, bottom 0.1 and h 0.2, the top is 240 and
  // the height 40, which leaves a gap of 20 above the ground.
  const place = { left: at * stage.width, top: stage.ground - (bottom + h) * stage.unit, width, height };
  return (
    <View style={[styles.item, place]}>
      {look === 'gem' || look === 'star' ? (
        <Pickup isGem={look === 'gem'} side={Math.min(width, height)} />
      ) : (
        <CodeObstacle height={height} kind={look} width={width} />
      )}
    </View>
  );
}

function Pickup({ isGem, side }: { readonly isGem: boolean; readonly side: number }) {
  if (!isGem) return <MaterialCommunityIcons color="#FFD84A" name="star" size={side} style={styles.star} />;
  // The gem is a square turned by 45 degrees, so its diagonal becomes its width: 0.68 times 1.41
  // is about 0.96 of `side`, which just fits the item's box.
  const gem = {
    width: 0.68 * side,
    height: 0.68 * side,
    borderWidth: Math.max(1, 0.06 * side),
    borderRadius: 0.1 * side,
  };
  return <View style={[styles.gem, gem]} />;
}

const styles = StyleSheet.create({
  item: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
  // The star and the gem are pale, like the haze behind them, so they need a dark edge.
  star: { textShadowColor: 'rgba(70,30,0,0.9)', textShadowRadius: 3 },
  gem: {
    backgroundColor: '#3BE38F',
    borderColor: '#D8FFE9',
    boxShadow: '0 0 3px 1px rgba(0,60,30,0.8)',
    transform: [{ rotate: '45deg' }],
  },
});
