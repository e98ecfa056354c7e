/*
 * Shows one card of a tour at a time over the game, with dots for the position and two buttons.
 * The caller owns the step: `onNext` asks for the following card, and `onSkip` ends the tour,
 * whether by the skip button, the last card's main button or the phone's back button. The window's
 * size decides between a stacked and a one-row heading and sets the card's width. A `look` adds a
 * mascot over the top edge and its own colours, and the layout makes room for it.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';

import { useBackPress } from '@/kit/controls/useBackPress';
import { useDoubleTapShield } from '@/kit/messages/DoubleTapShield';
import { appFonts } from '@/kit/theme/appFonts';
import { isDark, lighten } from '@/kit/theme/lighten';
import { GAME_SHELL_CONTROL_INSET } from '@/play/room/roomContext';

import { GuidePauseNote } from './GuidePauseNote';
import type { GuideTour } from './useGameGuide';

/** Customises the card for a game that has its own mascot. */
export type GuideLook = {
  /** Straddles the card's top edge. */
  readonly mascot: ReactNode;
  /**
   * The mascot's height in points. Half of it stands above the card, so a wrong size shifts the
   * mascot off the edge and the text too near to it.
   */
  readonly mascotSize: number;
  /**
   * Colours the "Level" line above the title.
   */
  readonly tagColor: string;
  /**
   * Replaces the accent on the icon's ring only; the icon itself keeps the accent.
   */
  readonly ringColor: string;
  /** The last card of several still says "Skip". */
  readonly keepsSkip: boolean;
};

type Props = {
  /**
   * Titles must differ within a tour, because they are the keys of the dots.
   */
  readonly tour: GuideTour;
  /** The zero-based level that the cards explain. */
  readonly level: number;
  /**
   * Called on every card but the last; the caller must then pass a tour with the next step.
   */
  readonly onNext: () => void;
  /**
   * The only way out of the guide, also after the last card. The caller must stop rendering the
   * sheet, which doesn't hide itself.
   */
  readonly onSkip: () => void;
  /**
   * Fills the main button and the current dot, and colours the icon. Text and icon adapt to a dark
   * accent.
   */
  readonly accent?: string;
  /** Hides the board, so that the paused clock gives no free time to think. */
  readonly opaque?: boolean;
  /**
   * Null, undefined and an empty text all leave the note out.
   */
  readonly note?: string | null;
  readonly look?: GuideLook;
};

/** In a lower window the heading is one row, so that the longest card fits. */
const SHORT_WINDOW = 700;

/** The cards of a how-to-play tour, over the whole game. */
export function GameGuideSheet({ tour, level, onNext, onSkip, accent = '#F5B324', opaque = false, note, look }: Props) {
  // Back ends the whole tour; it doesn't return to the card before.
  useBackPress(onSkip);
  const { width, height } = useWindowDimensions();
  // A square window counts as portrait. The size comes from a hook, so turning the phone lays the
  // card out anew.
  const isLandscape = width > height;
  // Landscape is short at any height. In portrait a window 667 points high gets the compact
  // heading, and one of exactly 700 the tall one.
  const isShort = isLandscape || height < SHORT_WINDOW;
  const { steps, step } = tour;
  // The value changes with each card, and the first card passes 1 rather than 0.
  useDoubleTapShield(step + 1);
  // Undefined if the step is outside the list. The optional reads below then leave the title and
  // text blank instead of throwing.
  const card = steps[step];
  // `>=` also covers an empty list, where both buttons end the tour.
  const isLast = step + 1 >= steps.length;
  // Changes only the label, since the button calls `onSkip` either way. On the last of three cards
  // it says "Got it", or "Skip" with `keepsSkip`; a single card says "Got it" in both cases.
  const canSkip = look?.keepsSkip ? steps.length > 1 : !isLast;
  // The part of the mascot above the card. A size of 80 gives 40: the mascot is moved up by 40,
  // the content starts 48 below the card's edge, and the backdrop keeps at least 60 free above.
  // Without a look it is 0.
  const overhang = (look?.mascotSize ?? 0) / 2;
  // In landscape the card stays clear of the controls on both sides and grows to 560 at most, as
  // long lines are the way to save height there.
  const maxWidth = isLandscape ? Math.min(560, width - 2 * GAME_SHELL_CONTROL_INSET) : 360;
  // The diameter of the icon's ring, whose corner radius is half of it.
  const frame = isShort ? 40 : 56;
  // Decides two contrasts: the icon is lightened to stand out from the dark card, and the main
  // button's label turns from dark brown to white. The button itself keeps the accent as given.
  const isDarkAccent = isDark(accent);
  const iconColor = isDarkAccent ? lighten(accent, 0.5) : accent;
  // In portrait a long card must stay below the room's buttons; in landscape it fits between them.
  const paddingTop = Math.max(20 + overhang, isLandscape ? 0 : GAME_SHELL_CONTROL_INSET);

  // The computed top padding overrides the backdrop's 20. The card can't grow beyond the space
  // left inside the padding; a longer text scrolls within it, while the mascot lies outside the
  // scroll view and stays in place.
  return (
    <View accessibilityViewIsModal style={[styles.backdrop, { paddingTop }, opaque && styles.opaque]}>
      <Animated.View entering={FadeInDown.duration(240)} style={[styles.card, { maxWidth }]}>
        <ScrollView
          bounces={false}
          contentContainerStyle={[styles.content, isShort && styles.tight, look && { paddingTop: overhang + 8 }]}
          persistentScrollbar
        >
          <View style={[styles.heading, isShort && styles.headingRow]}>
            <Text style={[styles.level, look && { color: look.tagColor }]}>{`Level ${level + 1}`.toUpperCase()}</Text>
            <View
              style={[
                styles.icon,
                { width: frame, height: frame, borderRadius: frame / 2, borderColor: look?.ringColor ?? iconColor },
              ]}
            >
              <MaterialCommunityIcons color={iconColor} name={card?.icon} size={isShort ? 22 : 28} />
            </View>
            <Text accessibilityRole="header" style={styles.title}>
              {card?.title}
            </Text>
          </View>
          <Text style={styles.body}>{card?.body}</Text>
          {steps.length > 1 ? (
            <View style={styles.dots}>
              {steps.map(({ title }, index) => (
                <View key={title} style={[styles.dot, index === step && { width: 18, backgroundColor: accent }]} />
              ))}
            </View>
          ) : null}
          <View style={styles.buttons}>
            <Pressable accessibilityRole="button" hitSlop={8} onPress={onSkip} style={styles.skip}>
              <Text style={styles.skipLabel}>{canSkip ? 'Skip' : 'Got it'}</Text>
            </Pressable>
            <Pressable
              accessibilityRole="button"
              hitSlop={8}
              onPress={isLast ? onSkip : onNext}
              style={({ pressed }) => [styles.next, { backgroundColor: accent }, pressed && styles.pressed]}
            >
              <Text style={[styles.nextLabel, isDarkAccent && styles.lightLabel]}>
                {isLast ? "Let's play" : 'Next'}
              </Text>
            </Pressable>
          </View>
          {note ? <GuidePauseNote note={note} /> : null}
          {isLandscape ? null : (
            <Text accessibilityLabel="Tap the Help button any time to see this level’s guide." style={styles.footer}>
              {/* An icon, because not every phone has a font with "ⓘ". */}
              Tap the <MaterialCommunityIcons name="information-outline" size={12} /> Help button any time to see this
              level’s guide.
            </Text>
          )}
        </ScrollView>
        {look ? (
          <View pointerEvents="none" style={[styles.mascot, { top: -overhang }]}>
            {look.mascot}
          </View>
        ) : null}
      </Animated.View>
    </View>
  );
}

/**
 * Order matters where these are combined: `tight` follows `content` and cuts its vertical padding
 * from 22 to 12 but leaves the sides, and a look's top padding comes last and wins over both.
 * `skip` and `next` each take half of the row, so a change of label doesn't move them.
 */
const styles = StyleSheet.create({
  backdrop: {
    ...StyleSheet.absoluteFill,
    zIndex: 30,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    backgroundColor: 'rgba(8,5,20,0.74)',
  },
  opaque: { backgroundColor: '#0B0718' },
  card: {
    width: '100%',
    maxHeight: '100%',
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(201,184,255,0.22)',
    backgroundColor: '#241A43',
    boxShadow: '0 18px 48px rgba(4,2,14,0.6)',
  },
  mascot: { position: 'absolute', alignSelf: 'center' },
  content: { alignItems: 'center', gap: 12, padding: 22 },
  tight: { gap: 8, paddingTop: 12, paddingBottom: 12 },
  heading: { alignItems: 'center', gap: 12 },
  headingRow: { flexDirection: 'row' },
  level: { flexShrink: 0, fontFamily: appFonts.poppins.extraBold, fontSize: 11, letterSpacing: 1.4, color: '#FF6CB0' },
  icon: { alignItems: 'center', justifyContent: 'center', borderWidth: 2 },
  title: { flexShrink: 1, fontFamily: appFonts.poppins.bold, fontSize: 19, color: '#F4F0FF', textAlign: 'center' },
  body: { fontFamily: appFonts.poppins.regular, fontSize: 14, lineHeight: 21, color: '#C6BEEA', textAlign: 'center' },
  dots: { flexDirection: 'row', gap: 6 },
  dot: { width: 7, height: 7, borderRadius: 3.5, backgroundColor: 'rgba(201,184,255,0.28)' },
  buttons: { flexDirection: 'row', alignSelf: 'stretch', gap: 12, marginTop: 4 },
  skip: { flex: 1, minHeight: 46, alignItems: 'center', justifyContent: 'center' },
  skipLabel: { fontFamily: appFonts.poppins.semiBold, fontSize: 14, color: '#9A8FC4' },
  next: { flex: 1, minHeight: 46, alignItems: 'center', justifyContent: 'center', borderRadius: 16 },
  nextLabel: { fontFamily: appFonts.poppins.bold, fontSize: 14, color: '#2A1A06' },
  lightLabel: { color: '#FFFFFF' },
  pressed: { opacity: 0.8 },
  footer: { fontFamily: appFonts.poppins.regular, fontSize: 11, color: '#9A8FC4', textAlign: 'center' },
});
