/*
 * Draws one tube as a pressable stack: liquid clipped by the glass, the tube's picture, a rim and,
 * once complete, a check mark. Two shared values move the whole stack: one follows the selection,
 * the other runs along `path` and back. `memo` compares props by identity, so `layout`, `path` and
 * `onPress` must keep theirs between renders for it to help; `layers` is a string and compares by
 * value.
 */
import { memo, useEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { Icon } from '@/kit/controls/Icon';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { ArtImage } from '@/play/art/ArtImage';
import { pieceArt } from '@/play/art/gameArt';

import { Liquid } from './Liquid';
import { liquidOf } from './liquids';
import { POUR_MS } from './pourTimes';
import { LIFT, type PourPath, type RackLayout } from './rackLayout';

type Props = {
  readonly index: number;
  readonly layout: RackLayout;
  /** One digit a layer, from the bottom: its colour, or 0 while it is hidden. */
  readonly layers: string;
  readonly isComplete: boolean;
  readonly isSelected: boolean;
  /** The tube's movement while it pours; otherwise null. */
  readonly path: PourPath | null;
  /**
   * Takes the index so that one function can serve all tubes; a closure for each tube would defeat
   * `memo`.
   */
  readonly onPress: (index: number) => void;
};

const LIFTING = { duration: 110, easing: Easing.out(Easing.quad) };

/** One tube. Memoised because a pour changes only two tubes. */
export const Tube = memo(function Tube({ index, layout, layers, isComplete, isSelected, path, onPress }: Props) {
  const { colors } = useAppTheme();
  const { tubeWidth: width, tubeHeight: height, layerHeight, places } = layout;
  const motion = useTubeMotion(isSelected, path);
  // Selection wins over completion. With neither, the rim is null, which drops the glow and leaves
  // a thin white border.
  const rim = isSelected ? colors.cta : isComplete ? colors.success : null;
  // '0' has to be caught before `liquidOf`, as it stands for a hidden layer and not a colour. The
  // names go into the spoken label.
  const contents = layers.split('').map((colour) => (colour === '0' ? 'hidden' : liquidOf(Number(colour)).name));
  return (
    <Animated.View
      style={[styles.place, { left: places[index]?.x, top: places[index]?.y, zIndex: path ? 60 : 0 }, motion]}
    >
      <Pressable
        aria-label={`Tube ${index + 1}${isSelected ? ', picked up' : ''}, from the bottom: ${contents.join(', ') || 'empty'}`}
        hitSlop={6}
        onPress={() => onPress(index)}
        role="button"
        style={[styles.shape, { width, height }, rim !== null && { boxShadow: `0 0 16px ${rim}` }]}
      >
        <View style={[styles.shape, styles.glass]}>
          <Liquid layerHeight={layerHeight} layers={layers} />
        </View>
        <ArtImage
          contentFit="fill"
          height={height}
          pointerEvents="none"
          recyclingKey={`wt-${index}`}
          showFallbackWhileLoading={false}
          transition={0}
          uri={pieceArt('water-tube')}
          width={width}
        />
        <View
          style={[
            StyleSheet.absoluteFill,
            styles.shape,
            { borderWidth: rim ? 2 : 1.5, borderColor: rim ?? 'rgba(255,255,255,0.42)' },
          ]}
        />
        {isComplete ? (
          <View style={styles.check}>
            <Icon color="success" name="checkmark-circle" size={16} />
          </View>
        ) : null}
      </Pressable>
    </Animated.View>
  );
});

function useTubeMotion(isSelected: boolean, path: PourPath | null) {
  const lift = useSharedValue(0);
  // The timing starts from the current height, so a tube deselected halfway up turns back without
  // a jump.
  useEffect(() => lift.set(withTiming(isSelected ? LIFT : 0, LIFTING)), [lift, isSelected]);

  const pourT = useSharedValue(0);
  // Runs once for each new `path` object: `pourT` goes from 0 to 1, waits for `POUR_MS.hold`,
  // which is also how long `Liquid` takes to change its level, and returns to 0. The cleanup stops
  // an unfinished pour and resets it, so the next one starts from rest.
  useEffect(() => {
    if (!path) return undefined;
    const tilt = withTiming(1, { duration: POUR_MS.tilt, easing: Easing.out(Easing.cubic) });
    const back = withTiming(0, { duration: POUR_MS.back, easing: Easing.in(Easing.cubic) });
    pourT.set(withSequence(tilt, withDelay(POUR_MS.hold, back)));
    return () => pourT.set(0);
  }, [pourT, path]);

  // Without a path all three are 0, so the tube stands in its place whatever `pourT` holds.
  const { moveX = 0, moveY = 0, tilt = 0 } = path ?? {};
  return useAnimatedStyle(() => {
    const p = pourT.get();
    // Halfway, at p = 0.5, a tilt of 60 gives 30 degrees and half of each move. The lift is
    // subtracted because y grows downwards. Rotation comes last; placed first, it would turn the
    // directions of the moves as well.
    return {
      transform: [{ translateX: moveX * p }, { translateY: moveY * p - lift.get() }, { rotate: `${tilt * p}deg` }],
    };
  });
}

/**
 * `shape` is shared by the pressable, the glass and the rim, so their corners coincide.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute' },
  shape: { borderTopLeftRadius: 14, borderTopRightRadius: 14, borderBottomLeftRadius: 22, borderBottomRightRadius: 22 },
  glass: { ...StyleSheet.absoluteFill, overflow: 'hidden', backgroundColor: 'rgba(8,10,28,0.38)' },
  check: {
    position: 'absolute',
    top: -5,
    right: -5,
    borderRadius: 10,
    paddingHorizontal: 1,
    backgroundColor: '#FFFFFF',
  },
});
