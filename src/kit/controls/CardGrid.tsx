import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { CARD_GRID_GAP } from '@/kit/theme/layoutMetrics';
import { useAppLayout } from '@/kit/theme/useAppLayout';

type Props = { readonly children: ReactNode; readonly columns?: number; readonly gap?: number };

/** Cards in rows of equal cells. With one column it adds nothing, so the surrounding spacing applies. */
export function CardGrid({ children, columns, gap = CARD_GRID_GAP }: Props) {
  const { canTwoColumn } = useAppLayout();
  const count = columns ?? (canTwoColumn ? 2 : 1);
  if (count <= 1) return children;
  return (
    <View style={{ gap }}>
      {chunk(Children.toArray(children), count).map((cards, row) => (
        <View key={row} style={[styles.row, { gap }]}>
          {Array.from({ length: count }, (_, column) => (
            <View key={column} style={styles.cell}>
              {cards[column]}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

/** The items in rows of `size`; the last row may be shorter. */
export function chunk<Item>(items: readonly Item[], size: number): Item[][] {
  const step = Math.max(1, size);
  return Array.from({ length: Math.ceil(items.length / step) }, (_, row) => items.slice(row * step, (row + 1) * step));
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' }, cell: { flex: 1, minWidth: 0 } });
