/*
 * Draws a labelled radio list of fixed height whose selection belongs to the parent. A press
 * reports the row's index through a callback, and the highlight moves once the parent passes that
 * index back. The opening scroll position is worked out from the first chosen index and the fixed
 * row height.
 */
import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Touchable } from '@/kit/controls/Touchable';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly label: string;
  readonly entries: readonly string[];
  /** Index of the chosen entry. */
  readonly chosen?: number;
  readonly onChoose: (index: number) => void;
  readonly wide?: boolean;
};

/**
 * The scroll offset is counted in this height, so the rows must keep exactly this height and have
 * no gaps between them.
 */
const ROW_HEIGHT = 44;
/**
 * 5.5 rows of 44 make the list 242 high, and the half row shows that there is more to scroll to.
 */
const ROWS_SHOWN = 5.5;

/** One scrolling list of a picker, opened where its chosen entry is. */
export function PickerColumn({ label, entries, chosen, onChoose, wide }: Props) {
  const { colors } = useAppTheme();
  const list = useRef<ScrollView>(null);
  // Keeps the index from the first render, so a later choice does not change the scroll target.
  // Index 10 gives (10 - 2) * 44 = 352, which leaves two rows above the chosen one.
  const start = useRef(chosen);

  return (
    <View style={wide ? styles.wide : styles.column}>
      <AppText variant="label" center muted style={styles.heading}>
        {label}
      </AppText>
      <ScrollView
        ref={list}
        accessibilityRole="radiogroup"
        accessibilityLabel={label}
        style={[styles.list, { backgroundColor: colors.cardSurface }]}
        showsVerticalScrollIndicator={false}
        onLayout={() => list.current?.scrollTo({ y: ((start.current ?? 0) - 2) * ROW_HEIGHT, animated: false })}
      >
        {entries.map((entry, index) => {
          const isChosen = index === chosen;
          return (
            <Touchable
              key={entry}
              role="radio"
              aria-checked={isChosen}
              onPress={() => onChoose(index)}
              style={[styles.row, isChosen && { backgroundColor: colors.primary }]}
            >
              <AppText size={16} color={isChosen ? colors.onPrimary : colors.onBackground}>
                {entry}
              </AppText>
            </Touchable>
          );
        })}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flex: 2 },
  wide: { flex: 3 },
  heading: { marginBottom: 6 },
  list: { height: ROW_HEIGHT * ROWS_SHOWN, borderRadius: 14 },
  row: { height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
});
