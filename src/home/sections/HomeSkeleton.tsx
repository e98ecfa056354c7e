/*
 * Draws placeholders for the home feed in plain shimmering blocks, with no state and no store.
 * HomeSkeleton stands for the top of the feed as a whole, while SkeletonRows is a separate card
 * for lists, whose caller sets the number of rows.
 */
import { type DimensionValue, StyleSheet, View } from 'react-native';

import { Card } from '@/kit/controls/Card';
import { Row } from '@/kit/controls/Row';
import { ShimmerBlock } from '@/kit/data/ShimmerBlock';
import { radius, space } from '@/kit/theme/tokens';

import { DividedRows } from './DividedRows';

type Size = { readonly width: DimensionValue; readonly height: number };

/** The top of the feed: today's pot and its quick games. */
export function HomeSkeleton() {
  // Grouped as one accessible element, so that a screen reader announces "Loading" once for the
  // whole feed.
  return (
    <View accessible role="progressbar" aria-label="Loading" style={styles.feed}>
      <Row justify="space-between" style={styles.heading}>
        <Block width={180} height={18} />
        <Block width={60} height={14} />
      </Row>
      <ShimmerBlock style={styles.pot} />
      <ShimmerBlock style={styles.games} />
    </View>
  );
}

/** A card of rows, each with an avatar, two lines and an amount. */
export function SkeletonRows({ count }: { readonly count: number }) {
  // DividedRows puts a divider before each row but the first, so the rows themselves carry no
  // borders.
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

function Block(size: Size) {
  return <ShimmerBlock style={[size, styles.block]} />;
}

/**
 * The heights are fixed: 34, 318 and 420 add up to 772 points, plus two gaps. Content of another
 * height moves whatever lies below when it replaces the skeleton.
 */
const styles = StyleSheet.create({
  feed: { gap: space.sm, paddingHorizontal: space.gutter },
  heading: { height: 34 },
  pot: { height: 318, borderRadius: radius.card },
  games: { height: 420, borderRadius: radius.card },
  block: { borderRadius: radius.round },
  row: { padding: space.md },
  lines: { flex: 1, gap: space.sm },
});
