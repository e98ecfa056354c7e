/*
 * Draws one gem as nested plain views, with each measure taken from the gem's side so that it
 * scales with its cell. The body comes first, then its light and shade, then the mark of a special
 * gem, and last an optional face. Small helpers draw the stripes, the face and the circles.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { darken, lighten, withAlpha } from '@/kit/theme/lighten';

/**
 * These are all plain values, so the memo's shallow comparison is enough to skip a gem that hasn't
 * changed.
 */
type Props = {
  /**
   * On a bomb this colours only the core, because the body has a fixed dark colour.
   */
  readonly color: string;
  readonly size: number;
  /** Index into `GEM_SHAPE_RADII`; it wraps around. */
  readonly shape?: number;
  readonly special?: 'none' | 'stripe-h' | 'stripe-v' | 'wrap' | 'bomb';
  /**
   * A bomb shows no face, even when this is set.
   */
  readonly face?: boolean;
  /**
   * Makes a circle and overrides the shape.
   */
  readonly round?: boolean;
};

/** Corner radius as a share of the side, by shape. */
const GEM_SHAPE_RADII = [0.5, 0.26, 0.42, 0.34];
const BOMB_BODY = '#2A2440';
const INK = '#241830';
/**
 * Where each stripe's left or top edge lies, as a share of the side.
 */
const STRIPES = [0.32, 0.5, 0.68];

/** A gem drawn with views. Memoised because boards render many in a loop, which the compiler doesn't memoise. */
export const GemPiece = memo(function GemPiece({
  color,
  size,
  shape = 0,
  special = 'none',
  face = false,
  round = false,
}: Props) {
  // The gem takes 90% of its cell, in whole units: a cell of 40 gives a side of 36 and leaves a
  // gap of 2 all round.
  const side = Math.round(0.9 * size);
  const isBomb = special === 'bomb';
  const body = isBomb ? BOMB_BODY : color;
  // Shape 5 wraps to index 1, so a side of 36 gets a radius of 0.26 * 36 = 9.36. A negative or
  // fractional shape can miss the table, and then the gem is round.
  const radius = side * (round ? 0.5 : (GEM_SHAPE_RADII[shape % GEM_SHAPE_RADII.length] ?? 0.5));
  return (
    <View style={[styles.centre, { width: size, height: size }]}>
      <View
        style={{
          width: side,
          height: side,
          borderRadius: radius,
          borderWidth: Math.max(1, 0.02 * side),
          borderColor: darken(body, 0.18),
          backgroundColor: body,
        }}
      >
        <View
          style={[
            styles.light,
            { top: 0.1 * side, left: 0.12 * side, width: 0.4 * side, height: 0.24 * side, borderRadius: 0.12 * side },
          ]}
        />
        <View
          style={[
            styles.shade,
            {
              bottom: 0.08 * side,
              width: 0.62 * side,
              height: 0.18 * side,
              borderRadius: 0.09 * side,
              backgroundColor: withAlpha(darken(body, 0.45), 0.35),
            },
          ]}
        />
        <View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.centre]}>
          {special === 'stripe-h' || special === 'stripe-v' ? (
            <Stripes isUpright={special === 'stripe-v'} side={side} />
          ) : null}
          {special === 'wrap' ? (
            <View
              style={[
                styles.ring,
                { inset: 0.16 * side, borderRadius: 0.7 * radius, borderWidth: Math.max(2, 0.05 * side) },
              ]}
            />
          ) : null}
          {isBomb ? (
            <View style={[styles.centre, disc(0.34 * side), { backgroundColor: lighten(color, 0.2) }]}>
              <View style={[disc(0.16 * side), { backgroundColor: '#FFFFFF', opacity: 0.9 }]} />
            </View>
          ) : null}
        </View>
      </View>
      {face && !isBomb ? <Face side={side} /> : null}
    </View>
  );
});

/**
 * Stripes run across the gem, or down it when upright, and stop 12% short of both ends. They are
 * at least 2 thick so that they stay visible on small gems: a side of 36 gives 2.16, but a side of
 * 30 would give only 1.8.
 */
function Stripes({ isUpright, side }: { readonly isUpright: boolean; readonly side: number }) {
  const thick = Math.max(2, 0.06 * side);
  const inset = 0.12 * side;
  return STRIPES.map((at) => (
    <View
      key={at}
      style={[
        styles.stripe,
        { borderRadius: thick / 2 },
        isUpright
          ? { left: at * side, top: inset, bottom: inset, width: thick }
          : { top: at * side, left: inset, right: inset, height: thick },
      ]}
    />
  ));
}

/**
 * Sizes follow the side, with lower limits for small gems. The limit for an eye is on its radius,
 * which is then doubled: a side of 36 gives 2.52 and an eye 5.04 wide. The mouth is a box without
 * a top border, whose round lower corners make the smile.
 */
function Face({ side }: { readonly side: number }) {
  const eye = disc(2 * Math.max(2, 0.07 * side));
  return (
    <View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.centre, { gap: 0.06 * side }]}>
      <View style={[styles.eyes, { gap: 0.18 * side }]}>
        <View style={[eye, styles.ink]} />
        <View style={[eye, styles.ink]} />
      </View>
      <View
        style={{
          width: 0.26 * side,
          height: 0.13 * side,
          borderColor: INK,
          borderWidth: Math.max(1.5, 0.035 * side),
          borderTopWidth: 0,
          borderBottomLeftRadius: 0.13 * side,
          borderBottomRightRadius: 0.13 * side,
        }}
      />
    </View>
  );
}

/**
 * A radius of half the size turns the square into a circle.
 */
function disc(size: number) {
  return { width: size, height: size, borderRadius: size / 2 };
}

const styles = StyleSheet.create({
  centre: { alignItems: 'center', justifyContent: 'center' },
  light: { position: 'absolute', backgroundColor: 'rgba(255,255,255,0.5)' },
  shade: { position: 'absolute', alignSelf: 'center' },
  stripe: { position: 'absolute', backgroundColor: 'rgba(255,255,255,0.55)' },
  ring: { position: 'absolute', borderColor: 'rgba(255,255,255,0.85)' },
  eyes: { flexDirection: 'row' },
  ink: { backgroundColor: INK },
});
