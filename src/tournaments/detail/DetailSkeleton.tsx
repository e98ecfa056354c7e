/*
 * Draws the placeholder of the tournament page, taking the heights of the hero and the stat cards
 * from the real components, so that these parts keep their size when the content arrives.
 */
import { StyleSheet, View } from 'react-native';

import { Row } from '@/kit/controls/Row';
import { ShimmerBlock } from '@/kit/data/ShimmerBlock';
import { radius, space } from '@/kit/theme/tokens';
import { STAT_HEIGHT } from '@/tournaments/StatCard';

import { HERO_HEIGHT } from './TournamentHero';

/**
 * Supplies the keys of both the figures and the rule lines, so a change here alters both.
 */
const THREE = [0, 1, 2];

/** The hero, the three figures and the rules, in their sizes. */
export function DetailSkeleton() {
  return (
    <View accessible role="progressbar" aria-label="Loading" style={styles.page}>
      <ShimmerBlock style={styles.hero} />
      <Row>
        {THREE.map((key) => (
          <ShimmerBlock key={key} style={styles.stat} />
        ))}
      </Row>
      {THREE.map((key) => (
        <ShimmerBlock key={key} style={styles.line} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: space.md },
  hero: { height: HERO_HEIGHT, borderRadius: radius.card },
  stat: { flex: 1, height: STAT_HEIGHT, borderRadius: radius.card },
  line: { height: 40, borderRadius: radius.control },
});
