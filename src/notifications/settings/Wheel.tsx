import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { twoDigits } from '@/core/text/twoDigits';
import { AppText } from '@/kit/controls/AppText';
import { Touchable } from '@/kit/controls/Touchable';
import { radius } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  /** What the wheel is called when it is read out. */
  readonly label: string;
  readonly values: readonly number[];
  readonly value: number;
  readonly onChange: (value: number) => void;
  readonly formatLabel?: (value: number) => string;
};

const ROW = 38;
/** Two rows above and below the band, so that every value can reach it. */
const MARGIN = 2 * ROW;
/** A scroll has ended after this long without movement: browsers send no end event, nor phones after a slow drag. */
const REST_MS = 120;

/** A list of numbers that snaps to its middle row. A row can also be pressed, which is how a screen reader sets it. */
export function Wheel({ label, values, value, onChange, formatLabel = twoDigits }: Props) {
  const { colors } = useAppTheme();
  const list = useRef<ScrollView>(null);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isHeld = useRef(false);
  const offset = Math.max(0, values.indexOf(value)) * ROW;

  const jumpTo = (y: number) => list.current?.scrollTo({ y, animated: false });
  useEffect(() => {
    list.current?.scrollTo({ y: offset, animated: false });
    return () => clearTimeout(rest.current);
  }, [offset]);

  function settleSoon({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const { y } = nativeEvent.contentOffset;
    clearTimeout(rest.current);
    rest.current = setTimeout(() => {
      // A browser reports one last scroll, to the top, for a wheel that has unmounted.
      if (isHeld.current || !list.current) return;
      const resting = values[Math.min(values.length - 1, Math.max(0, Math.round(y / ROW)))] ?? value;
      if (resting !== value) onChange(resting);
      else if (Math.abs(y - offset) >= 1) jumpTo(offset);
    }, REST_MS);
  }

  return (
    <View style={styles.wheel}>
      <View style={[styles.band, { backgroundColor: colors.inverseSurface }]} />
      <ScrollView
        ref={list}
        role="radiogroup"
        aria-label={label}
        nestedScrollEnabled
        snapToInterval={ROW}
        decelerationRate="fast"
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        contentContainerStyle={styles.rows}
        onContentSizeChange={() => jumpTo(offset)}
        onScroll={settleSoon}
        onScrollBeginDrag={() => (isHeld.current = true)}
        onScrollEndDrag={(event) => {
          isHeld.current = false;
          settleSoon(event);
        }}
      >
        {values.map((one) => (
          <Touchable key={one} role="radio" selected={one === value} onPress={() => onChange(one)} style={styles.row}>
            <AppText size={18} weight={one === value ? 'semiBold' : 'regular'} muted={one !== value} tabular>
              {formatLabel(one)}
            </AppText>
          </Touchable>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  wheel: { width: 84, height: ROW + 2 * MARGIN },
  band: { position: 'absolute', top: MARGIN, left: 0, right: 0, height: ROW, borderRadius: radius.control },
  rows: { paddingVertical: MARGIN },
  row: { height: ROW, alignItems: 'center', justifyContent: 'center' },
});
