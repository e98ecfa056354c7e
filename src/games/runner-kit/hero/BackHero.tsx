import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import type { LaneBody } from '@/games/runner-kit/rules/laneRunner';
import type { Size } from '@/games/runner-kit/screen/useRunWindow';

import { codePoseFor, type HeroAction, RunnerHero } from './RunnerHero';
import type { useRunnerIntro } from './useRunnerIntro';

type Props = Pick<
  ComponentProps<typeof RunnerHero>,
  'character' | 'actions' | 'action' | 'runFps' | 'jumpAirtimeS' | 'playing' | 'style'
> & {
  readonly intro: ReturnType<typeof useRunnerIntro>;
  readonly size: number;
  /** Points from the window's lower edge to the hero's feet. */
  readonly bottom: number;
};

/** In a low window a hero of the usual size would hide the track. */
const MAX_SHARE_OF_HEIGHT = 0.27;

export function backHeroSize({ width, height }: Size, shareOfWidth: number, largest: number): number {
  return Math.min(shareOfWidth * width, largest, MAX_SHARE_OF_HEIGHT * height);
}

/**
 * The share of its usual rise that a jump of `rise` points shows: in a small window the hero would disappear behind the
 * HUD.
 */
export function jumpFit(headTop: number, hudBottom: number, rise: number): number {
  'worklet';
  return Math.max(0, Math.min(1, (headTop - hudBottom) / rise));
}

export function laneAction(state: LaneBody & { readonly isOver: boolean }): HeroAction | null {
  if (state.isOver) return 'fall';
  if (!state.onGround) return 'jump';
  return state.slide > 0 ? 'slide' : null;
}

/** A hero seen from behind, in the middle of a 3D scene. Its shadow stays on the ground and shows a jump's height. */
export function BackHero({ intro: { front, spinStyle }, size, bottom, ...hero }: Props) {
  const isOver = hero.action === 'fall';
  const shadow = { bottom: 0.01 * size, width: 0.1 * size, height: 0.1 * size, borderRadius: size };
  return (
    <Animated.View style={[styles.anchor, { bottom, width: size, marginLeft: -size / 2 }, spinStyle]}>
      {isOver ? null : <View style={[styles.shadow, shadow]} />}
      <RunnerHero
        {...hero}
        codePose={front ? 'hero' : codePoseFor(hero.action)}
        front={front}
        height={size}
        isOver={isOver}
        view="back"
        width={size}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  anchor: { position: 'absolute', left: '50%' },
  shadow: { position: 'absolute', alignSelf: 'center', backgroundColor: 'rgba(0,0,0,0.3)', transform: [{ scaleX: 4 }] },
});
