/*
 * Draws the small pieces around a game: score, pills, title and buttons. They hold no state of
 * their own: content comes in through props, presses go out through `onPress`, and the look comes
 * from the shared theme styles. Where a piece accepts `style`, it is last in the list and so
 * overrides the defaults.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { GameText } from './GameText';
import { GradientText } from './GradientText';
import { grouped } from './grouped';
import { cta, ctrl, gameFonts, gamePalette as palette, hud } from './hudTheme';

const GOLD = [palette.goldHi, palette.gold, palette.goldLo] as const;
/**
 * The keys are also the values that a pill's `tone` accepts, so a new entry here adds a tone.
 */
const PILL_TONES = {
  gold: [palette.goldHi, palette.goldLo],
  violet: [palette.violetHi, palette.violet],
  ruby: [palette.rubyHi, palette.rubyLo],
  teal: [palette.teal, palette.violet],
} as const;

type GoldTextProps = {
  readonly children: string;
  readonly size?: number;
  readonly lineHeight?: number;
  readonly style?: StyleProp<TextStyle>;
};

/**
 * The line height follows the size unless it is given: the default size of 50 gets 52. `style` can
 * still override both.
 */
export function GoldText({ children, size = 50, lineHeight, style }: GoldTextProps) {
  return (
    <GradientText style={[styles.gold, { fontSize: size, lineHeight: lineHeight ?? size + 2 }, style]}>
      {children}
    </GradientText>
  );
}

/**
 * A numeric score gets the locale's digit grouping, while a string is shown as it comes, so text
 * that is already formatted can be passed.
 */
export function ScorePlaque({ score, label = 'SCORE' }: { readonly score: number | string; readonly label?: string }) {
  return (
    <View style={styles.column}>
      <GameText style={hud.scoreLabel}>{label}</GameText>
      <GoldText>{grouped(score)}</GoldText>
    </View>
  );
}

type PillProps = {
  readonly icon: ReactNode;
  /**
   * Shown as given, without the digit grouping that a plaque applies.
   */
  readonly value: number | string;
  readonly label?: string;
  readonly tone?: keyof typeof PILL_TONES;
  /** From 0 to 1. When given, a progress bar replaces the label. */
  readonly progress?: number;
};

/**
 * Only an undefined `progress` counts as absent, so 0 draws an empty bar and still hides the
 * label. The value is clamped before it becomes a width: 0.25 gives 25%, 1.4 gives 100% and -0.2
 * gives 0%.
 */
export function Pill({ icon, value, label, tone = 'violet', progress }: PillProps) {
  return (
    <View style={hud.pill}>
      <LinearGradient colors={PILL_TONES[tone]} end={{ x: 1, y: 1 }} start={{ x: 0, y: 0 }} style={hud.pillIcon}>
        {icon}
      </LinearGradient>
      <View>
        <GameText style={hud.pillVal}>{value}</GameText>
        {progress !== undefined ? (
          <View style={hud.prog}>
            <LinearGradient
              colors={[palette.violetHi, palette.teal]}
              end={{ x: 1, y: 0 }}
              start={{ x: 0, y: 0 }}
              style={{ height: '100%', width: `${Math.min(1, Math.max(0, progress)) * 100}%` }}
            />
          </View>
        ) : label ? (
          <GameText style={hud.pillSub}>{label}</GameText>
        ) : null}
      </View>
    </View>
  );
}

export function PillRow({ children, style }: { readonly children: ReactNode; readonly style?: StyleProp<ViewStyle> }) {
  return <View style={[hud.pillRow, style]}>{children}</View>;
}

export function TitleChip({ children }: { readonly children: ReactNode }) {
  return <GameText style={hud.titleChip}>{children}</GameText>;
}

type DockProps = {
  /** The icon. */
  readonly children: ReactNode;
  readonly onPress?: () => void;
  readonly disabled?: boolean;
  readonly style?: StyleProp<ViewStyle>;
};

/**
 * A badge of 0 is shown, because only undefined and null hide it. Strings and numbers are wrapped
 * in a text component, since React Native cannot draw bare text inside a plain view; any other
 * node must bring its own text style.
 */
export function DockButton({
  children,
  onPress,
  disabled = false,
  badge,
  style,
}: DockProps & { readonly badge?: ReactNode }) {
  // The hit slop widens the 52-point button to a 68-point target. A `transform` in `style` would
  // replace the shrinking on press, since later entries win.
  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      style={({ pressed }) => [ctrl.glass, disabled && { opacity: 0.45 }, pressed && styles.shrunk, style]}
    >
      {children}
      {badge !== undefined && badge !== null ? (
        <LinearGradient colors={[palette.rubyHi, palette.rubyLo]} style={ctrl.badge}>
          {typeof badge === 'string' || typeof badge === 'number' ? (
            <GameText style={ctrl.badgeText}>{badge}</GameText>
          ) : (
            badge
          )}
        </LinearGradient>
      ) : null}
    </Pressable>
  );
}

/**
 * `style` reaches the outer pressable, not the gold disc inside it, so it can place the button but
 * not recolor its face.
 */
export function PrimaryDockButton({ children, onPress, disabled = false, style }: DockProps) {
  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      hitSlop={6}
      onPress={onPress}
      style={({ pressed }) => [disabled && { opacity: 0.5 }, pressed && styles.shrunk, style]}
    >
      <LinearGradient colors={GOLD} style={ctrl.primary}>
        {children}
      </LinearGradient>
    </Pressable>
  );
}

type ActionProps = { readonly label: string; readonly onPress?: () => void; readonly style?: StyleProp<ViewStyle> };

export function PrimaryCTA({ label, onPress, style }: ActionProps) {
  return (
    <Pressable accessibilityRole="button" onPress={onPress} style={({ pressed }) => [pressed && styles.sunk, style]}>
      <LinearGradient colors={GOLD} style={cta.primary}>
        <GameText style={cta.label}>{label}</GameText>
      </LinearGradient>
    </Pressable>
  );
}

/**
 * With no gradient inside, the pressable itself carries the face. Here `style` can therefore
 * change border, padding and background, which it cannot do on the primary button.
 */
export function GhostCTA({ label, onPress, style }: ActionProps) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [cta.ghost, pressed && { opacity: 0.7 }, style]}
    >
      <GameText style={cta.ghostLabel}>{label}</GameText>
    </Pressable>
  );
}

/**
 * Both pressed looks are transforms, so the views around a button keep their places while it is
 * held.
 */
const styles = StyleSheet.create({
  gold: { fontFamily: gameFonts.display, textAlign: 'center' },
  column: { alignItems: 'center' },
  shrunk: { transform: [{ scale: 0.92 }] },
  sunk: { transform: [{ translateY: 3 }] },
});
