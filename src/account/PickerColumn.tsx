import { useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly label: string;
  readonly entries: readonly string[];
  /** Index of the chosen entry. */
  readonly chosen?: number;
  readonly onChoose: (index: number) => void;
  readonly wide?: boolean;
};

const ROW_HEIGHT = 44;
const ROWS_SHOWN = 5.5;

/** One scrolling list of a picker, opened where its chosen entry is. */
export function PickerColumn({ label, entries, chosen, onChoose, wide }: Props) {
  const { colors } = useAppTheme();
  const list = useRef<ScrollView>(null);
  const start = useRef(chosen);

  return (
    <View style={wide ? styles.wide : styles.column}>
      <Text style={[styles.heading, { color: colors.mutedText }]}>{label}</Text>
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
            <Pressable
              key={entry}
              accessibilityRole="radio"
              aria-checked={isChosen}
              onPress={() => onChoose(index)}
              style={({ pressed }) => [
                styles.row,
                isChosen && { backgroundColor: colors.primary },
                pressed && styles.pressed,
              ]}
            >
              <Text style={[styles.entry, { color: isChosen ? colors.onPrimary : colors.onBackground }]}>{entry}</Text>
            </Pressable>
          );
        })}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flex: 2 },
  wide: { flex: 3 },
  heading: { fontFamily: appFonts.lexend.medium, fontSize: 13, textAlign: 'center', marginBottom: 6 },
  list: { height: ROW_HEIGHT * ROWS_SHOWN, borderRadius: 14 },
  row: { height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  pressed: { opacity: 0.6 },
  entry: { fontFamily: appFonts.lexend.regular, fontSize: 16 },
});
