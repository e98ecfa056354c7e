/*
 * Lays a dark scrim over its parent and centres a card on it, with stars, mascot, title, score,
 * extra children and buttons from top to bottom. The card holds no state; the optional parts
 * appear only when their props are given, and presses go straight to the caller's handlers.
 * Closing it is therefore up to the parent, which has to stop rendering it.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { grouped } from './grouped';
import { GhostCTA, GoldText, PrimaryCTA } from './hudPieces';
import { gameFonts, gamePalette as palette, gameRadius, hud } from './hudTheme';

type WinCardProps = {
  readonly title: string;
  /** How many of the three stars are lit. */
  readonly stars?: number;
  /**
   * Shown only together with a scoreValue; alone it draws nothing.
   */
  readonly scoreLabel?: string;
  /**
   * Only undefined hides the score, so a result of 0 is still shown.
   */
  readonly scoreValue?: number | string;
  readonly mascot?: ReactNode;
  readonly primaryLabel: string;
  readonly onPrimary?: () => void;
  readonly secondaryLabel?: string;
  /**
   * Has no effect without a secondaryLabel, because the label decides whether the second button is
   * drawn.
   */
  readonly onSecondary?: () => void;
  readonly children?: ReactNode;
};

/** A result card shown over the game. */
export function WinCard({
  title,
  stars,
  scoreLabel,
  scoreValue,
  mascot,
  primaryLabel,
  onPrimary,
  secondaryLabel,
  onSecondary,
  children,
}: WinCardProps) {
  return (
    <View style={styles.scrim}>
      <View style={styles.card}>
        {stars === undefined ? null : <Stars lit={stars} />}
        {mascot ? <View style={styles.mascot}>{mascot}</View> : null}
        <GoldText size={25} lineHeight={28}>
          {title}
        </GoldText>
        {scoreValue === undefined ? null : (
          <View style={styles.score}>
            {scoreLabel ? <Text style={hud.scoreLabel}>{scoreLabel}</Text> : null}
            <Text style={styles.scoreValue}>{grouped(scoreValue)}</Text>
          </View>
        )}
        {children}
        <View style={styles.actions}>
          <PrimaryCTA label={primaryLabel} onPress={onPrimary} />
          {secondaryLabel ? <GhostCTA label={secondaryLabel} onPress={onSecondary} /> : null}
        </View>
      </View>
    </View>
  );
}

/**
 * Always draws three discs, the middle one larger and raised by its bottom margin, and dims those
 * that aren't lit.
 */
function Stars({ lit }: { readonly lit: number }) {
  return (
    <View style={styles.stars}>
      {[54, 66, 54].map((size, index) => {
        // Stars light from the left: with lit = 2, indexes 0 and 1 pass and index 2 stays dim.
        // Zero lights none, and anything above 2 lights all three.
        const isLit = index < lit;
        return (
          <LinearGradient
            colors={isLit ? [palette.goldHi, palette.goldLo] : ['#4A3F66', '#2C2547']}
            // The three stars never reorder, so the index is a stable key.
            // eslint-disable-next-line react/no-array-index-key
            key={index}
            style={[
              styles.star,
              { width: size, height: size, borderRadius: size / 2, opacity: isLit ? 1 : 0.28 },
              index === 1 && { marginBottom: 12 },
            ]}
          />
        );
      })}
    </View>
  );
}

/**
 * The star row is out of the layout flow and starts 28 points above the card's inner edge. It is
 * 78 tall (66 plus the 12 margin), so it hangs 50 points into the card; the top padding of 44
 * makes room for it. Change these numbers together with the star sizes.
 */
const styles = StyleSheet.create({
  scrim: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: 'rgba(10,5,28,0.8)',
  },
  card: {
    width: 286,
    alignItems: 'center',
    paddingTop: 44,
    paddingBottom: 20,
    paddingHorizontal: 20,
    borderRadius: gameRadius.card,
    borderWidth: 2,
    borderColor: palette.gold,
    backgroundColor: '#2A1E54',
    boxShadow: '0 24px 48px rgba(4,2,14,0.6)',
  },
  stars: { position: 'absolute', top: -28, flexDirection: 'row', alignItems: 'flex-end', gap: 10 },
  star: { borderWidth: 2, borderColor: '#FFFFFF' },
  mascot: { marginBottom: 4 },
  score: { alignItems: 'center', marginTop: 6 },
  scoreValue: { fontFamily: gameFonts.display, fontSize: 34, lineHeight: 38, color: '#FFFFFF' },
  actions: { alignSelf: 'stretch', gap: 8, marginTop: 16 },
});
