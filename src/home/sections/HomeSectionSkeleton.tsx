/*
 * Draws the shimmering placeholders that stand in for sections of the home feed while it loads. A
 * variant names the shape: HomeSectionSkeleton puts a heading above it, and SkeletonBody draws the
 * shape alone. SkeletonWhileLoading reads the feed's status from the store and passes it, with the
 * matching skeleton, to SkeletonInPlace.
 */
import type { ReactNode } from 'react';
import { type DimensionValue, StyleSheet, View } from 'react-native';

import { selectHomeStatus } from '@/home/homeSlice';
import { Card } from '@/kit/controls/Card';
import { Row } from '@/kit/controls/Row';
import { ShimmerBlock } from '@/kit/data/ShimmerBlock';
import { radius, space } from '@/kit/theme/tokens';
import { useAppSelector } from '@/store/hooks';

import { DividedRows } from './DividedRows';
import { SectionFrame } from './SectionFrame';
import { SkeletonInPlace } from './SkeletonInPlace';

/**
 * A new name also needs a branch in SkeletonBody. The compiler won't ask for it, and without one
 * the body is an empty view that still announces "Loading".
 */
type Variant = 'carousel' | 'gamesRow' | 'tournamentsRow' | 'leaderboard' | 'recentActivity';
/**
 * The width may be a percentage, such as the "70%" of a text line, but the height is a plain
 * number.
 */
type Size = { readonly width: DimensionValue; readonly height: number };

/** The sizes that the sections share with their skeletons. */
export const CAROUSEL_CARD = { height: 210, borderRadius: 20 } as const;
export const GAME_CARD = { width: 185, height: 206 } as const;
const TOURNAMENT_CARD = { width: 280, height: 200 } as const;

/**
 * The carousel gets no heading blocks; the other variants get a title and a link, in a line of
 * fixed height.
 */
export function HomeSectionSkeleton({ variant }: { readonly variant: Variant }) {
  return (
    <SectionFrame>
      {variant === 'carousel' ? null : (
        <Row justify="space-between" style={styles.heading}>
          <Block width={140} height={18} />
          <Block width={60} height={14} />
        </Row>
      )}
      <SkeletonBody variant={variant} />
    </SectionFrame>
  );
}

/** What a section without rows shows: its skeleton while the feed loads, and otherwise `children`. */
export function SkeletonWhileLoading({
  variant,
  children,
}: {
  readonly variant: Variant;
  readonly children?: ReactNode;
}) {
  const status = useAppSelector(selectHomeStatus);
  return (
    <SkeletonInPlace status={status} skeleton={<HomeSectionSkeleton variant={variant} />}>
      {children}
    </SkeletonInPlace>
  );
}

/** The skeleton without its heading, for a section that shows its own from the start. */
export function SkeletonBody({ variant }: { readonly variant: Variant }) {
  // The view is one accessible element, so a screen reader meets a single "Loading" and not a
  // series of blank blocks. The leaderboard and the recent activity share the same three rows.
  return (
    <View accessible role="progressbar" aria-label="Loading">
      {variant === 'carousel' ? <Slide /> : null}
      {variant === 'gamesRow' ? <TwoCards size={GAME_CARD} /> : null}
      {variant === 'tournamentsRow' ? <TwoCards size={TOURNAMENT_CARD} /> : null}
      {variant === 'leaderboard' || variant === 'recentActivity' ? <SkeletonRows count={3} /> : null}
    </View>
  );
}

/** A card of rows, each with an avatar, two lines and an amount. */
export function SkeletonRows({ count }: { readonly count: number }) {
  // A count of 3 gives three rows and two dividers. The index will do as a key, since the rows
  // hold no state and never change places.
  return (
    <Card padding={0} gap={0}>
      <DividedRows>
        {Array.from({ length: count }, (_, index) => (
          <Row key={index} gap={space.md} style={styles.row}>
            <Block width={40} height={40} />
            <View style={styles.lines}>
              <Block width="70%" height={12} />
              <Block width="40%" height={10} />
            </View>
            <Block width={60} height={14} />
          </Row>
        ))}
      </DividedRows>
    </Card>
  );
}

function Slide() {
  return (
    <>
      <ShimmerBlock style={CAROUSEL_CARD} />
      <Row justify="center" style={styles.dots}>
        <Block width={8} height={8} />
        <Block width={28} height={8} />
        <Block width={8} height={8} />
      </Row>
    </>
  );
}

/**
 * Two tournament cards take 560 points and a gap. The negative right margin lets them run on
 * through the gutter, and the hidden overflow cuts off what goes beyond.
 */
function TwoCards({ size }: { readonly size: Size }) {
  return (
    <Row gap={space.md} style={styles.cards}>
      <ShimmerBlock style={[size, styles.card]} />
      <ShimmerBlock style={[size, styles.card]} />
    </Row>
  );
}

/**
 * The size comes first in the list, so a width or height added to the shared block style would
 * override it.
 */
function Block(size: Size) {
  return <ShimmerBlock style={[size, styles.block]} />;
}

const styles = StyleSheet.create({
  heading: { height: 34 },
  block: { borderRadius: radius.round },
  row: { padding: space.md },
  lines: { flex: 1, gap: space.sm },
  dots: { height: 32 },
  cards: { marginRight: -space.gutter, overflow: 'hidden' },
  card: { borderRadius: radius.card },
});
