import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import type { Paint } from '@/kit/theme/paint';
import { MIN_TOUCH, space } from '@/kit/theme/tokens';

import { Chip } from './Chip';
import type { IconName } from './Icon';

export type ChipOption<Key> = {
  readonly key: Key;
  readonly label: string;
  readonly accessibilityLabel?: string;
  readonly icon?: IconName;
  readonly count?: number;
  readonly accent?: Paint;
  readonly disabled?: boolean;
};

type Props<Key> = {
  readonly options: readonly ChipOption<Key>[];
  readonly value: NoInfer<Key> | null | undefined;
  readonly onChange: (key: NoInfer<Key>) => void;
  /** What the group is called when it is read out. */
  readonly label?: string;
  /** Tabs have the role "tab" and a filled selection; other chips are toggle buttons. */
  readonly tabs?: boolean;
  /** `scroll` runs to the screen's edges, past the gutter; `fill` takes the whole width, with large texts in several rows. */
  readonly layout?: 'scroll' | 'wrap' | 'fill';
  readonly accent?: Paint;
  readonly style?: StyleProp<ViewStyle>;
};

/** Chips of which one is selected. */
export function ChipRow<Key extends string | number | null>({
  options,
  value,
  onChange,
  label,
  tabs,
  layout,
  accent,
  style,
}: Props<Key>) {
  const shape = layout ?? (tabs ? 'fill' : 'scroll');
  const chips = options.map(({ key, ...option }) => (
    <Chip
      key={String(key)}
      accent={accent}
      {...option}
      role={tabs ? 'tab' : 'button'}
      solid={tabs}
      selected={key === value}
      onPress={() => onChange(key)}
      style={shape === 'fill' && styles.share}
    />
  ));
  const row = (
    <View
      role={tabs ? 'tablist' : 'group'}
      aria-label={label}
      style={[styles.row, shape !== 'scroll' && styles.wrap, shape === 'scroll' ? styles.inset : style]}
    >
      {shape === 'fill' && chips.length === 4 ? (
        // Four chips that need a second row stand two by two.
        <>
          <View style={styles.pair}>{chips.slice(0, 2)}</View>
          <View style={styles.pair}>{chips.slice(2)}</View>
        </>
      ) : (
        chips
      )}
    </View>
  );
  if (shape !== 'scroll') return row;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={[styles.scroller, style]}
    >
      {row}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.sm, minHeight: MIN_TOUCH },
  wrap: { flexWrap: 'wrap', alignContent: 'center' },
  inset: { paddingHorizontal: space.gutter },
  pair: { flexDirection: 'row', flexGrow: 1, gap: space.sm },
  share: { flexGrow: 1, minHeight: 40, paddingHorizontal: space.sm },
  scroller: { flexGrow: 0, flexShrink: 0, marginHorizontal: -space.gutter },
});
