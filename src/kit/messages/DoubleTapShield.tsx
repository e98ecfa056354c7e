import { useLayoutEffect, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

/** The second tap of a double tap has come by then. */
export const DOUBLE_TAP_MS = 400;

let timer: ReturnType<typeof setTimeout> | undefined;
const listeners = new Set<() => void>();

/**
 * Takes every press for a moment after a sheet or the menu has opened or closed. Otherwise the second tap of a double tap
 * would press what has just appeared there. Each window (the app, and every open sheet) has one as its last child.
 */
export function DoubleTapShield() {
  const isUp = useSyncExternalStore(subscribe, () => timer !== undefined);
  return isUp ? <PressShield /> : null;
}

/** Takes every press in its window while it is there. */
export function PressShield() {
  return <View aria-hidden testID="double-tap-shield" style={styles.shield} />;
}

/** Raises the shield when something opens, changes into another thing or goes away. Takes whether it is open, or its id. */
export function useDoubleTapShield(open: boolean | number | string | null | undefined): void {
  useLayoutEffect(() => {
    if (!open) return undefined;
    raiseShield();
    return raiseShield;
  }, [open]);
}

function raiseShield(): void {
  clearTimeout(timer);
  timer = setTimeout(() => {
    timer = undefined;
    listeners.forEach((notify) => notify());
  }, DOUBLE_TAP_MS);
  listeners.forEach((notify) => notify());
}

function subscribe(onChange: () => void): () => void {
  listeners.add(onChange);
  return () => listeners.delete(onChange);
}

const styles = StyleSheet.create({
  // On a phone, the gesture handler looks through a view without a background, so the colour is just above transparent.
  shield: { ...StyleSheet.absoluteFill, backgroundColor: '#00000001' },
});
