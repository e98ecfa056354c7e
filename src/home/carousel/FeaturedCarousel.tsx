/*
 * Shows the featured items as a horizontal strip that snaps card by card, moves on by itself and
 * has a dot for each card below. The measured width gives `stride`, the distance between the
 * starts of two cards, in which snapping, jumps and item layout are counted. Scrolling writes the
 * shared value `position`, which the dots and the timed advance read without a React render for
 * each frame. A drag or a tap on a dot makes the advance pause.
 */
import { useEffect, useRef, useState } from 'react';
import { type FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
} from 'react-native-reanimated';

import { APP_MAX_SCREEN_WIDTH } from '@/core/constants';
import { selectHomeFeaturedCarousel } from '@/home/homeSlice';
import type { FeaturedCarouselItem } from '@/home/homeTypes';
import { SectionFrame } from '@/home/sections/SectionFrame';
import { Row } from '@/kit/controls/Row';
import { Touchable } from '@/kit/controls/Touchable';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { webSnapItem, webSnapTrack } from '@/platform/webSnap';
import { useAppSelector } from '@/store/hooks';

import { FeaturedCard } from './FeaturedCard';
import { useAutoAdvance } from './useAutoAdvance';

type DotProps = {
  readonly index: number;
  readonly total: number;
  /** The card in view, with a fraction while the list moves between two. */
  readonly position: SharedValue<number>;
  readonly onPress: () => void;
};

/** The space before the first card and after each card. */
const GAP = space.md;
const DOT = { size: 8, currentWidth: 28, dimmed: 0.3 } as const;

/**
 * `Slides` relies on this check for at least one item: with none, `% count` would give NaN and
 * `count - 1` would be -1.
 */
export function FeaturedCarousel() {
  const items = useAppSelector(selectHomeFeaturedCarousel);
  return items.length > 0 ? <Slides items={items} /> : null;
}

function Slides({ items }: { readonly items: readonly FeaturedCarouselItem[] }) {
  const count = items.length;
  const window = useWindowDimensions();
  const [measured, setMeasured] = useState(0);
  // The track's width includes a GAP on either side, which is taken off here. Until the first
  // layout `measured` is 0 and the window's width is used. The lower limit of 1 matters because
  // the stride divides the scroll offset below.
  const cardWidth = Math.max(1, (measured || Math.min(window.width, APP_MAX_SCREEN_WIDTH)) - 2 * GAP);
  const stride = cardWidth + GAP;

  const list = useRef<FlatList<FeaturedCarouselItem>>(null);
  const position = useSharedValue(0);
  // Turns pixels into cards: an offset of 1.5 strides gives 1.5, halfway between the second and
  // the third card.
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => position.set(contentOffset.x / stride));
  const goTo = (index: number) => list.current?.scrollToOffset({ offset: index * stride });
  const isStill = useReducedMotion();
  // The next card is counted from where the list is now, so after a swipe the advance carries on
  // from there. With 4 cards, a position of 2.98 rounds to 3, and (3 + 1) % 4 = 0 returns to the
  // first.
  const { hold, scheduleAutoScrollResume } = useAutoAdvance(
    () => goTo((Math.round(position.get()) + 1) % count),
    count > 1 && !isStill,
  );

  // After a change of width the old pixel offset no longer falls on a card, but `position` counts
  // cards and still names the right one. If the list shrinks from 5 cards to 3, position 4 becomes
  // 2, the last index. The jump isn't animated, so a resize doesn't look like a swipe.
  useEffect(() => {
    const index = Math.min(Math.round(position.get()), count - 1);
    list.current?.scrollToOffset({ offset: index * stride, animated: false });
  }, [stride, count, position]);

  return (
    <SectionFrame>
      {/* A hidden tab measures 0, which must not resize the cards. */}
      <View
        style={styles.track}
        onLayout={({ nativeEvent: { layout } }) => layout.width > 0 && setMeasured(Math.round(layout.width))}
      >
        <Animated.FlatList
          ref={list}
          horizontal
          data={items}
          keyExtractor={(item) => item._id}
          renderItem={({ item, index }) => (
            <View style={[{ width: cardWidth }, styles.slide, webSnapItem(true)]}>
              <FeaturedCard item={item} index={index} />
            </View>
          )}
          getItemLayout={(_, index) => ({ index, length: stride, offset: GAP + index * stride })}
          showsHorizontalScrollIndicator={false}
          snapToInterval={stride}
          decelerationRate="fast"
          initialNumToRender={3}
          windowSize={3}
          scrollEventThrottle={16}
          onScroll={onScroll}
          onScrollBeginDrag={hold}
          onScrollEndDrag={scheduleAutoScrollResume}
          style={webSnapTrack('x', GAP)}
          contentContainerStyle={styles.slides}
        />
        <Row justify="center" gap={0}>
          {items.map(({ _id }, index) => (
            <PaginationDot
              key={_id}
              index={index}
              total={count}
              position={position}
              onPress={() => {
                goTo(index);
                // A tap on a dot begins no drag, so the pause is asked for here; otherwise the
                // timer could move the list on straight after the jump.
                scheduleAutoScrollResume();
              }}
            />
          ))}
        </Row>
      </View>
    </SectionFrame>
  );
}

function PaginationDot({ index, total, position, onPress }: DotProps) {
  const { colors } = useAppTheme();
  // At position 1.25, dot 1 has distance 0.25: a width of 28 - 0.25 × 20 = 23 and an opacity of
  // 0.825. Dot 2 is at 0.75, with 13 and 0.475. Without the clamp, a dot 2 away would get a width
  // of -12.
  const look = useAnimatedStyle(() => {
    const distance = Math.abs(position.get() - index);
    return {
      width: interpolate(distance, [0, 1], [DOT.currentWidth, DOT.size], Extrapolation.CLAMP),
      opacity: interpolate(distance, [0, 1], [1, DOT.dimmed], Extrapolation.CLAMP),
    };
  });
  return (
    // The padding is the touch area; the usual 44 points would cover the neighbouring dots.
    <Touchable label={`Go to slide ${index + 1} of ${total}`} onPress={onPress} hitSlop={0} style={styles.dotArea}>
      <Animated.View style={[styles.dot, { backgroundColor: colors.primary }, look]} />
    </Touchable>
  );
}

/**
 * The track reaches GAP beyond its frame on both sides, so a card is exactly as wide as the frame.
 * The margin after the last card lets the list scroll as far as (count - 1) strides.
 */
const styles = StyleSheet.create({
  track: { marginHorizontal: -GAP },
  slides: { paddingLeft: GAP },
  slide: { marginRight: GAP },
  dotArea: { paddingHorizontal: space.sm, paddingVertical: space.md },
  dot: { height: DOT.size, borderRadius: DOT.size / 2 },
});
