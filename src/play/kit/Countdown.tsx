/*
 * Turns a deadline into text, either as a fixed time or as a countdown that follows the shared
 * clock. A valid deadline goes to one of two components, and only the running one subscribes to
 * the clock and calls back. There the seconds left pick the text, colour and icon during render,
 * while an effect passes each new second to the callbacks.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { lastTick, useClock } from '@/core/device/clock';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { absoluteText, type CountdownVariant, countdownText } from './countdownText';

type Props = {
  /**
   * With no deadline, or one that can't be parsed, nothing is drawn.
   */
  readonly deadline: Date | string | number | null | undefined;
  readonly variant?: CountdownVariant;
  /** Text shown before the time. */
  readonly label?: string;
  /**
   * A frozen countdown shows its pause icon even when this is false.
   */
  readonly icon?: boolean;
  /** Called once, when the countdown first reaches zero. */
  readonly onElapsed?: () => void;
  /** Called at each of the last ten seconds. */
  readonly onCriticalTick?: (seconds: number) => void;
  readonly expiredLabel?: string;
  /** Freezes the countdown with this many milliseconds left. */
  readonly frozenMs?: number | null;
  readonly style?: StyleProp<ViewStyle>;
  readonly textStyle?: StyleProp<TextStyle>;
};

const URGENT_SECONDS = 30;
const CRITICAL_SECONDS = 10;

/** The time left until a deadline, in whole seconds. */
export function Countdown({ deadline, ...rest }: Props) {
  // NaN makes an invalid date. A plain null would become the start of 1970 and show as a countdown
  // that has ended.
  const date = new Date(deadline ?? NaN);
  if (Number.isNaN(date.getTime())) return null;
  return rest.variant === 'absolute' ? (
    <AbsoluteTime {...rest} date={date} />
  ) : (
    <RunningTime {...rest} endsAt={date.getTime()} />
  );
}

function RunningTime({
  endsAt,
  variant = 'attempt',
  label,
  icon = false,
  onElapsed,
  onCriticalTick,
  expiredLabel = "Time's up",
  frozenMs,
  style,
  textStyle,
}: Omit<Props, 'deadline'> & { readonly endsAt: number }) {
  const { colors } = useAppTheme();
  const isFocused = useIsFocused();
  // Zero is a valid frozen time, so the test is for a finite number and not for a truthy value.
  const isFrozen = typeof frozenMs === 'number' && Number.isFinite(frozenMs);
  const isRunning = isFocused && !isFrozen;
  // Null means that the clock doesn't count now, because the screen has no focus or the time is
  // frozen.
  const ticking = useClock((now) => (isRunning ? secondsFrom(endsAt - now) : null));
  // Out of focus, the time comes from the clock's last tick, so the text stays filled. A running
  // value of 0 is kept, since only null falls through.
  const seconds = isFrozen ? secondsFrom(frozenMs) : (ticking ?? secondsFrom(endsAt - lastTick()));
  // Lasts as long as the component is mounted, so even a new deadline doesn't report a second end.
  const hasElapsed = useRef(false);

  // An effect event reads the newest callbacks without making them dependencies, so a parent that
  // passes new functions on each render doesn't repeat a tick.
  const report = useEffectEvent((left: number) => {
    if (left > 0 && left <= CRITICAL_SECONDS) onCriticalTick?.(left);
    if (left > 0 || hasElapsed.current) return;
    hasElapsed.current = true;
    onElapsed?.();
  });
  // Runs when the whole second changes. A frozen time of zero shows the expired label but reports
  // no end, because ticking is null.
  useEffect(() => {
    if (ticking !== null) report(ticking);
  }, [ticking]);

  // The three states exclude each other: 30 to 11 seconds is urgent, 10 to 1 is critical and 0 is
  // over.
  const isOver = seconds === 0;
  const isCritical = !isOver && seconds <= CRITICAL_SECONDS;
  const isUrgent = !isOver && !isCritical && seconds <= URGENT_SECONDS;
  const text = isOver ? expiredLabel : countdownText(seconds, variant);
  const face = variant === 'attempt' || variant === 'lobby' ? styles[variant] : styles.inline;
  const calm = variant === 'lobby' ? colors.onPrimary : colors.onBackground;
  const color = isOver || isCritical ? colors.danger : isUrgent ? colors.orange : calm;
  const iconName = isFrozen ? 'pause' : isUrgent || isCritical ? 'alarm' : 'time-outline';
  const iconColor = isFrozen
    ? colors.mutedText
    : isCritical
      ? colors.danger
      : isUrgent
        ? colors.orange
        : colors.mutedText;

  return (
    <View
      accessibilityLabel={isFrozen ? `Timer paused at ${text}` : undefined}
      accessibilityRole={variant === 'attempt' ? 'timer' : undefined}
      accessible={isFrozen || undefined}
      style={[styles.row, style]}
    >
      {icon || isFrozen ? <Ionicons color={iconColor} name={iconName} size={variant === 'attempt' ? 16 : 14} /> : null}
      <Label color={colors.mutedText} label={label} />
      <Text
        allowFontScaling={variant !== 'attempt'}
        style={[face, { color }, isOver && styles.over, isFrozen && styles.frozen, textStyle]}
      >
        {text}
      </Text>
    </View>
  );
}

function AbsoluteTime({ date, label, icon, style, textStyle }: Omit<Props, 'deadline'> & { readonly date: Date }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.row, style]}>
      {icon ? <Ionicons color={colors.mutedText} name="time-outline" size={14} /> : null}
      <Label color={colors.mutedText} label={label} />
      <Text style={[styles.absolute, { color: colors.onBackground }, textStyle]}>{absoluteText(date)}</Text>
    </View>
  );
}

/**
 * The text ends in a space, and the style's negative margin cancels the row's gap, so that space
 * alone separates label and time.
 */
function Label({ label, color }: { readonly label?: string | undefined; readonly color: string }) {
  return label ? <Text style={[styles.label, { color }]}>{`${label} `}</Text> : null;
}

/**
 * Rounds down and stops at zero: 65,000 ms gives 65, 999 ms gives 0, and so does a deadline that
 * has passed.
 */
function secondsFrom(ms: number): number {
  return Math.max(0, Math.floor(ms / 1000));
}

/**
 * Digits of equal width keep the text from shifting as it counts.
 */
const digits = { fontVariant: ['tabular-nums' as const] };

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  label: { fontFamily: appFonts.poppins.medium, fontSize: 12, marginRight: -5 },
  attempt: { ...digits, fontFamily: appFonts.inter.bold, fontSize: 18, lineHeight: 22 },
  lobby: { ...digits, fontFamily: appFonts.inter.bold, fontSize: 22, lineHeight: 28 },
  inline: { ...digits, fontFamily: appFonts.inter.semiBold, fontSize: 12 },
  absolute: { ...digits, fontFamily: appFonts.inter.medium, fontSize: 12 },
  over: { opacity: 0.85 },
  frozen: { opacity: 0.7 },
});
