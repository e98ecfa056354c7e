import { memo, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { makeMutable, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { createListeners } from '@/core/listeners';
import { GlossyOrb } from '@/play/kit/GlossyOrb';

import { type Orb, seatOrbs } from './seatOrbs';

export type Orbs = ReturnType<typeof createOrbs>;

type Props = {
  readonly orbs: Orbs;
  readonly pxPerUnit: number;
  /** The side of an orb's view, in points. */
  readonly size: number;
  /** Makes this layer's SVG gradient ids unique. */
  readonly name: string;
};

/** An unused view is moved off screen. That needs no opacity, which would be one more property to update per frame. */
const AWAY = { transform: [{ translateX: -9999 }, { translateY: 0 }] };

/** What an `OrbLayer` shows. `set` may be called for every frame: it writes one shared value and renders nothing. */
export function useOrbs(): Orbs {
  const [orbs] = useState(createOrbs);
  return orbs;
}

/** The balls of a table or the marbles of a chain. */
export function OrbLayer({ orbs, pxPerUnit, size, name }: Props) {
  const colors = useSyncExternalStore(orbs.subscribe, orbs.colors);
  return (
    <View aria-hidden pointerEvents="none" style={StyleSheet.absoluteFill}>
      {colors.map((color, seat) => (
        // Seats are only ever added at the end, so a seat's index is its identity.
        <OrbView
          color={color}
          key={seat}
          name={name}
          places={orbs.places}
          pxPerUnit={pxPerUnit}
          seat={seat}
          size={size}
        />
      ))}
    </View>
  );
}

type OrbProps = Omit<Props, 'orbs'> & {
  readonly places: SharedValue<readonly number[]>;
  readonly seat: number;
  readonly color: string;
};

/** Memoised, so that adding a seat doesn't render the other orbs. */
const OrbView = memo(function OrbView({ places, seat, color, pxPerUnit, size, name }: OrbProps) {
  const place = useAnimatedStyle(() => {
    const all = places.get();
    const x = all[2 * seat] ?? NaN;
    const y = all[2 * seat + 1] ?? NaN;
    if (Number.isNaN(x)) return AWAY;
    return { transform: [{ translateX: x * pxPerUnit }, { translateY: y * pxPerUnit }] };
  });
  return (
    <Animated.View style={[styles.orb, { left: -size / 2, top: -size / 2 }, place]} testID={`${name}-${color}`}>
      <GlossyOrb color={color} shadow={false} size={size} uid={`${name}-${seat}`} />
    </Animated.View>
  );
});

function createOrbs() {
  const listeners = createListeners();
  const places = makeMutable<readonly number[]>([]);
  let colors: readonly string[] = [];
  return {
    places,
    colors: () => colors,
    subscribe: listeners.add,
    set(orbs: readonly Orb[]): void {
      const seating = seatOrbs(colors, orbs);
      places.set(seating.places);
      if (seating.colors === colors) return;
      colors = seating.colors;
      listeners.tell();
    },
  };
}

const styles = StyleSheet.create({ orb: { position: 'absolute' } });
