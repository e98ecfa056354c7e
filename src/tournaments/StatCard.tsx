import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Card } from '@/kit/controls/Card';
import type { Paint } from '@/kit/theme/paint';
import { space } from '@/kit/theme/tokens';

type Props = { readonly label: string; readonly value: string; readonly color?: Paint };

export const STAT_HEIGHT = 68;
const VALUE_SIZE = 16;
/** The width of a bold digit, as a share of the font size. */
const DIGIT_WIDTH = 0.64;

/** One of the three figures under a tournament's or a lobby's banner. Words wrap; an amount shrinks to stay whole. */
export function StatCard({ label, value, color }: Props) {
  const [width, setWidth] = useState(Infinity);
  const longestWord = Math.max(...value.split(' ').map((word) => word.length));
  const size = Math.min(VALUE_SIZE, Math.floor(width / (longestWord * DIGIT_WIDTH)));
  return (
    <Card padding={space.md} gap={space.xs} style={styles.card}>
      <AppText variant="overline" muted center style={styles.line}>
        {label}
      </AppText>
      <AppText
        variant="heading"
        size={size}
        color={color}
        center
        tabular
        style={styles.line}
        // A screen that lies hidden in the stack measures 0.
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width || Infinity)}
      >
        {value}
      </AppText>
    </Card>
  );
}

const styles = StyleSheet.create({ card: { flex: 1, minHeight: STAT_HEIGHT }, line: { marginHorizontal: -space.sm } });
