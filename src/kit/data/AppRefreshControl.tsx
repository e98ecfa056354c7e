/*
 * Wraps the platform's pull to refresh in a column with a Refresh button on top, both of which
 * call the same `onRefresh`. The `refreshing` flag of the caller drives the spinner, the button's
 * text and its disabled state. When that flag falls back to false, the gate of a surrounding
 * `DrawTogether`, if there is one, starts a new round, which lets late parts appear.
 */
import { type ReactNode, use, useEffect, useRef } from 'react';
import {
  ActivityIndicator,
  Pressable,
  RefreshControl,
  StyleSheet,
  View,
  type RefreshControlProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Icon } from '@/kit/controls/Icon';
import { space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { GateContext } from './drawTogetherGate';

type Props = RefreshControlProps & {
  /**
   * Goes on the outer column rather than on the inner control, so that the button lies inside the
   * area the list lays out. The column's own `flex: 1` is applied after it and wins.
   */
  readonly style?: StyleProp<ViewStyle>;
  /** The scrolling content: a scroll view hands it to its refresh control. */
  readonly children?: ReactNode;
};

/** Pull to refresh, plus a Refresh button above the content. */
export function AppRefreshControl({ style, children, ...control }: Props) {
  const { colors } = useAppTheme();
  const busy = control.refreshing === true;
  useNewRoundAfter(busy);
  return (
    <View style={[style, styles.column]}>
      <View style={styles.toolbar}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Refresh"
          aria-busy={busy}
          disabled={busy}
          onPress={() => control.onRefresh?.()}
          hitSlop={9}
          style={styles.area}
        >
          {({ pressed }) => (
            <View style={[styles.pill, { borderColor: colors.outline }]}>
              {pressed ? (
                <View style={[StyleSheet.absoluteFill, styles.held, { backgroundColor: colors.surface }]} />
              ) : null}
              {busy ? (
                <ActivityIndicator size={15} color={colors.accent} />
              ) : (
                <Icon name="refresh" size={15} color={colors.accent} />
              )}
              <AppText weight="medium" size={12} color="accent">
                {busy ? 'Refreshing' : 'Refresh'}
              </AppText>
            </View>
          )}
        </Pressable>
      </View>
      <RefreshControl {...control} style={styles.fill}>
        {children}
      </RefreshControl>
    </View>
  );
}

/** Parts that have come since the screen was drawn take their places when the player's refresh ends. */
function useNewRoundAfter(busy: boolean): void {
  // Null-checked below, because a list may stand outside any `DrawTogether`.
  const gate = use(GateContext);
  // Starts with the current value, so mounting while idle doesn't count as the end of a refresh.
  const wasBusy = useRef(busy);
  useEffect(() => {
    // Only the step from true to false counts: false, true, false starts one round, at the last
    // step.
    if (wasBusy.current && !busy) gate?.nextRound();
    wasBusy.current = busy;
  }, [gate, busy]);
}

const styles = StyleSheet.create({
  column: { flex: 1 },
  toolbar: { flexDirection: 'row', justifyContent: 'flex-end', paddingHorizontal: space.gutter, paddingVertical: 4 },
  area: { justifyContent: 'center' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    height: 26,
    paddingHorizontal: 10,
    borderRadius: 13,
    borderWidth: 1,
    overflow: 'hidden',
  },
  held: { opacity: 0.7 },
  fill: { flex: 1 },
});
