import { type ReactNode, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAppTheme } from '@/kit/theme/useAppTheme';

import { createGate, GateContext } from './drawTogetherGate';
import { useOnFocus } from './useOnFocus';

type Props = {
  readonly skeleton: ReactNode;
  readonly children: ReactNode;
};

/**
 * Covers its children with a skeleton until their first answers have arrived, so that the screen is put together out of
 * sight, once, and nothing that can be pressed moves. Every `useLoad` inside counts by itself, other loads through
 * `useHold`. What is late stays out of its place until the player's next visit or refresh, see `useInPlace`.
 */
export function DrawTogether({ skeleton, children }: Props) {
  const { colors } = useAppTheme();
  const [gate] = useState(createGate);
  const isDrawn = useSyncExternalStore(gate.subscribe, gate.round) > 0;

  // After the effects of the children: when nothing holds the gate, the skeleton never shows.
  useLayoutEffect(() => {
    gate.settle();
    return gate.stop;
  }, [gate]);
  useOnFocus((isReturn) => {
    if (isReturn && gate.round() > 0) gate.nextRound();
  });

  return (
    <GateContext value={gate}>
      <View style={styles.fill}>
        <View
          aria-hidden={!isDrawn}
          importantForAccessibility={isDrawn ? 'auto' : 'no-hide-descendants'}
          style={[styles.fill, !isDrawn && styles.inert]}
        >
          {children}
        </View>
        {isDrawn ? null : (
          <View style={[StyleSheet.absoluteFill, styles.cover, { backgroundColor: colors.background }]}>
            {skeleton}
          </View>
        )}
      </View>
    </GateContext>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  inert: { pointerEvents: 'none' },
  cover: { overflow: 'hidden' },
});
