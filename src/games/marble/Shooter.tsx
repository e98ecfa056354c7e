/*
 * Draws the frog that aims and the marble it shoots. Both are placed around the pivot in pixels
 * and then moved by animated styles that read shared values, so turning and flying need no React
 * render. The frog's pose comes from the mood store and the danger flag. All variants, four poses
 * and one projectile per colour, stay mounted, and opacity picks the one to show.
 */
import { memo, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { useAppTheme } from '@/kit/theme/useAppTheme';
import { AnimatedCharacter } from '@/play/kit/AnimatedCharacter';
import { GlossyOrb } from '@/play/kit/GlossyOrb';

import { Deza, DEZA_POSES, type DezaPose } from './Deza';
import { MARBLE_D, NUM_COLORS, PIVOT } from './engine';
import { FROG_BOX, marbleColor } from './marbleGame';
import type { Aim } from './useAimInput';
import type { FrogMood } from './useFrogMood';
import type { Shots } from './useShots';

type FrogProps = {
  readonly side: number;
  readonly aim: SharedValue<Aim>;
  readonly mood: FrogMood;
  readonly isInDanger: boolean;
  /** The colour of the loaded marble. */
  readonly loaded: number;
};

/**
 * The colour indices from 0 to NUM_COLORS − 1, one projectile view for each.
 */
const COLORS = Array.from({ length: NUM_COLORS }, (_, index) => index);

/** The frog at the pivot, turned toward the aim, with the loaded marble at its mouth. */
export function Frog({ side, aim, mood, isInDanger, loaded }: FrogProps) {
  // Aiming stops the idle bobbing and breathing, so the frog holds still while the player takes
  // aim.
  const isAiming = useSyncExternalStore(mood.subscribe, mood.isAiming);
  // The snapshot depends on the danger flag as well as on the store. A pose is a plain string, so
  // React renders again only if the name differs.
  const pose = useSyncExternalStore(mood.subscribe, () => mood.pose(isInDanger));
  const { colors } = useAppTheme();
  const box = FROG_BOX * side;
  const marble = 0.82 * MARBLE_D * side;
  // The frog is drawn with its front at the top of the box, while angle 0 points right. The
  // quarter turn makes up for that: at angle 0 the frog turns 90° clockwise and faces right.
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${aim.get().angle + Math.PI / 2}rad` }] }));
  // The box is centred on the pivot. A view rotates about its own centre, so the frog spins in
  // place and its mouth circles the pivot.
  const place = { left: PIVOT.u * side - box / 2, top: PIVOT.v * side - box / 2, width: box, height: box };
  // The loaded marble sits inside the turned view, centred across it and 8 % down from the top, so
  // it stays at the mouth at any angle.
  return (
    <Animated.View style={[styles.loose, place, turned]}>
      <AnimatedCharacter bob={2} breathe={0.025} enabled={!isAiming} style={StyleSheet.absoluteFill}>
        {/* All poses stay mounted: a picture that had to load again would flash its fallback with every shot. */}
        {DEZA_POSES.map((each) => (
          <Pose box={box} isShown={each === pose} key={each} pose={each} />
        ))}
      </AnimatedCharacter>
      <View
        style={[styles.loose, { left: (box - marble) / 2, top: 0.08 * box - marble / 2 }]}
        testID={`loaded-${loaded}`}
      >
        <GlossyOrb color={marbleColor(loaded, colors)} shadow={false} size={marble} uid="marble-loaded" />
      </View>
    </Animated.View>
  );
}

type PoseProps = { readonly pose: DezaPose; readonly box: number; readonly isShown: boolean };

/** Memoised so that a change of pose renders only two of the four poses. */
const Pose = memo(function Pose({ pose, box, isShown }: PoseProps) {
  // Each pose has its own uid, because all four drawings can be mounted at once and would
  // otherwise share gradient ids.
  return (
    <View style={[styles.loose, !isShown && styles.hidden]}>
      <Deza pose={pose} size={box} uid={`marble-frog-${pose}`} />
    </View>
  );
});

type ProjectileProps = { readonly side: number; readonly projectile: Shots['projectile'] };

/** The marble in flight. Each colour has its own view, so a shot renders nothing. */
export function Projectile({ side, projectile }: ProjectileProps) {
  return COLORS.map((color) => <FlyingMarble color={color} key={color} projectile={projectile} side={side} />);
}

/**
 * The orb's colour is fixed by its props, but the shot changes through a shared value. So each
 * view compares the shot's colour with its own, and only the matching one appears.
 */
function FlyingMarble({ side, projectile, color }: ProjectileProps & { readonly color: number }) {
  const { colors } = useAppTheme();
  const { shot, progress, opacity } = projectile;
  const size = MARBLE_D * side;
  const flying = useAnimatedStyle(() => {
    // The way is the progress in pixels of the side, multiplied by the offset from pivot to
    // target. With side 300, progress 0.5 and a target 0.2 to the right of the pivot, the marble
    // is at 150 × 0.2 = 30 px.
    const { target, color: shotColor } = shot.get();
    if (shotColor !== color) return { opacity: 0 };
    const way = progress.get() * side;
    return {
      opacity: opacity.get(),
      transform: [{ translateX: (target.u - PIVOT.u) * way }, { translateY: (target.v - PIVOT.v) * way }],
    };
  });
  // Starts centred on the pivot, so progress 0 leaves it there and progress 1 brings it to the
  // target.
  return (
    <Animated.View style={[styles.loose, { left: PIVOT.u * side - size / 2, top: PIVOT.v * side - size / 2 }, flying]}>
      <GlossyOrb color={marbleColor(color, colors)} shadow={false} size={size} uid={`marble-proj-${color}`} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ loose: { position: 'absolute' }, hidden: { opacity: 0 } });
