/*
 * Lays the score, a row of pills and a game's own pieces over the play area, and chooses between a
 * column and a single row by the window's width. Plain and live numbers take the same path: a
 * small component reads the value through the rolling hook and prints it grouped. The clock is a
 * Countdown, which receives the deadline, the freeze and both callbacks unchanged. The pills are
 * also exported, so that a game can place them itself.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { GAME_SHELL_CONTROL_INSET } from '@/play/room/roomContext';

import { Countdown } from './Countdown';
import { GameText } from './GameText';
import { GradientText } from './GradientText';
import { grouped } from './grouped';
import { gamePalette as palette, hud } from './hudTheme';
import type { LiveNumber } from './liveNumber';
import { useRollingNumber } from './useRollingNumber';

/** Score, best, clock and attempt come from the game room: `<ImmersiveHud {...room.hud} />`. */
type Props = {
  readonly score: number | LiveNumber;
  /**
   * Zero and null show no pill.
   */
  readonly bestScore?: number | LiveNumber | null;
  /**
   * Without a deadline there is no clock pill, and neither of the two attempt callbacks is called.
   */
  readonly attemptDeadline?: Date | null;
  readonly attemptFrozenMs?: number | null;
  readonly onAttemptElapsed?: () => void;
  readonly onAttemptCriticalTick?: (seconds: number) => void;
  readonly scoreLabel?: string;
  /** The game's own pills, placed first in the row. */
  readonly extraPills?: ReactNode;
  /**
   * Space kept free above the HUD; it also moves the corners down.
   */
  readonly topInset?: number;
  /** Puts the score and the pills in one row. */
  readonly compact?: boolean;
  /**
   * Hides the practice badge too, since both come from the same component.
   */
  readonly showAttemptBadge?: boolean;
  /** Of the compact HUD: a piece for each upper corner, between the room's buttons. In a narrow window they are below the pills. */
  readonly corners?: ReactNode;
  /** Rendered below the pills. */
  readonly children?: ReactNode;
} & BadgeProps;

/**
 * The HUD doesn't read these itself. It gathers them as its remaining props and hands them to the
 * badge.
 */
type BadgeProps = {
  readonly isPractice?: boolean;
  readonly attemptNumber?: number | null;
  readonly attemptsTotal?: number | null;
};

/** In a narrower window, such as a phone held upright, the compact HUD is a column like the other. */
const COMPACT_ROW_FROM = 560;
/** The place of the compact HUD's corners: beside the pills, and below them in a narrower window. */
const CORNERS = { besideFrom: 800, beside: 10, below: 50 } as const;

/**
 * The styles subtract this again when they place the corners, so both uses must share one value.
 */
const HUD_MARGIN = 12;

/**
 * Text colours that a pill can take by name.
 */
const TONES = { good: palette.mint, warn: '#FF8A8A' } as const;

/** The score and a few pills, floating over a full-screen game. A live score renders only its own digits. */
export function ImmersiveHud({
  score,
  bestScore,
  attemptDeadline,
  attemptFrozenMs,
  onAttemptElapsed,
  onAttemptCriticalTick,
  scoreLabel = 'SCORE',
  extraPills,
  topInset = 0,
  compact = false,
  showAttemptBadge = true,
  corners,
  children,
  ...badge
}: Props) {
  const { width } = useWindowDimensions();
  // Compact alone isn't enough: a window 559 wide still gets the column, only with smaller score
  // text.
  const isOneRow = compact && width >= COMPACT_ROW_FROM;
  // This is used only in the one-row layout. There, with a top inset of 20, a window 700 wide puts
  // the corners at 70, below the pills, and one 900 wide puts them at 30, beside them. In the
  // column the corners simply follow the pills.
  const cornersTop = topInset + (width < CORNERS.besideFrom ? CORNERS.below : CORNERS.beside);
  // The outer view covers part of the game, so it takes no touches itself but lets its children
  // take them. The score and the clock ignore touches altogether, while a game's own pills and
  // corners can still be pressed.
  return (
    <View pointerEvents="box-none" style={[styles.hud, { paddingTop: topInset }, isOneRow && styles.compact]}>
      <View pointerEvents="none" style={styles.score}>
        <GameText style={[styles.caption, compact && styles.smallCaption]}>{scoreLabel}</GameText>
        <Score isSmall={compact} value={score} />
      </View>
      <View pointerEvents="box-none" style={[styles.pills, isOneRow && styles.onePillRow]}>
        {extraPills}
        {bestScore ? <BestPill value={bestScore} /> : null}
        {attemptDeadline ? (
          <View pointerEvents="none" style={[styles.pill, styles.timer]}>
            <Countdown
              deadline={attemptDeadline}
              expiredLabel="0:00"
              frozenMs={attemptFrozenMs}
              icon
              onCriticalTick={onAttemptCriticalTick}
              onElapsed={onAttemptElapsed}
              textStyle={styles.clock}
            />
          </View>
        ) : null}
        {showAttemptBadge ? <AttemptBadge {...badge} /> : null}
      </View>
      {corners ? (
        <View pointerEvents="box-none" style={isOneRow ? [styles.corners, { top: cornersTop }] : styles.belowPills}>
          {corners}
        </View>
      ) : null}
      {children}
    </View>
  );
}

/**
 * The hook is called here and not in the HUD, so a rolling score renders this text again and
 * leaves the pills alone.
 */
function Score({ value, isSmall }: { readonly value: number | LiveNumber; readonly isSmall: boolean }) {
  const shown = useRollingNumber(value);
  return <GradientText style={[styles.figure, isSmall && styles.smallFigure]}>{grouped(shown)}</GradientText>;
}

/**
 * The HUD's own check can't see inside a live number, which is an object and so passes even at
 * zero. The current value is therefore checked again here, after the hook, which must run on every
 * render.
 */
function BestPill({ value }: { readonly value: number | LiveNumber }) {
  const best = useRollingNumber(value);
  return best > 0 ? <Pill icon="trophy" iconColor={palette.goldTextMid} value={grouped(best)} /> : null;
}

type PillProps = {
  readonly icon: ComponentProps<typeof Ionicons>['name'];
  readonly iconColor?: string;
  /**
   * This is text, so "0" is shown; only an empty or missing value is left out.
   */
  readonly value?: string;
  readonly label?: string;
  /**
   * Colours the value only; the icon has its own colour.
   */
  readonly tone?: keyof typeof TONES;
};

/**
 * Value and label are independent, so a pill may show either, both or just its icon. The whole
 * pill lets touches through to the game.
 */
export function Pill({ icon, iconColor = palette.textMuted, value, label, tone }: PillProps) {
  return (
    <View pointerEvents="none" style={styles.pill}>
      <View style={styles.disc}>
        <Ionicons color={iconColor} name={icon} size={14} />
      </View>
      {value ? <GameText style={[styles.value, tone && { color: TONES[tone] }]}>{value}</GameText> : null}
      {label ? <GameText style={styles.label}>{label}</GameText> : null}
    </View>
  );
}

/** `<AttemptBadge {...room.hud} />`, for a game that shows it apart from the HUD. */
export function AttemptBadge({ isPractice, attemptNumber, attemptsTotal }: BadgeProps) {
  // Practice comes first, so any attempt numbers are ignored while it is on.
  if (isPractice) {
    return (
      <View style={[styles.pill, styles.practice]}>
        <GameText style={styles.practiceText}>PRACTICE</GameText>
      </View>
    );
  }
  // Both numbers must be present and above zero in practice terms: a missing or zero one gives no
  // badge, while 2 and 3 give "try 2/3".
  return attemptNumber && attemptsTotal ? <Pill icon="flag" value={`try ${attemptNumber}/${attemptsTotal}`} /> : null;
}

type LevelPillProps = {
  readonly level: number;
  readonly label: string;
  /**
   * The bar needs this and the target together; with just one of them only the label is shown.
   */
  readonly current?: number;
  readonly target?: number;
  readonly accent?: string;
};

export function LevelPill({ level, label, current, target, accent = '#A78BFA' }: LevelPillProps) {
  // The filled share of the bar, kept between 0 and 1: 30 of 40 gives 0.75 and a width of 75%.
  // With 50 of 40 the bar stays full so that it doesn't leave its track, while the count beside it
  // still reads 50/40. A target of zero gives null, which drops the bar and avoids a division by
  // zero.
  const share =
    current !== undefined && target !== undefined && target > 0 ? Math.min(1, Math.max(0, current / target)) : null;
  return (
    <View style={[styles.pill, styles.levelPill]}>
      <GameText style={[styles.level, { borderColor: accent, color: accent }]}>{`LV ${level}`}</GameText>
      <View style={styles.goal}>
        <GameText numberOfLines={1} style={styles.goalLabel}>
          {label}
        </GameText>
        {share === null ? null : (
          <View style={styles.progress}>
            <View style={styles.track}>
              <View style={[styles.fill, { backgroundColor: accent, width: `${share * 100}%` }]} />
            </View>
            <GameText style={styles.count}>{`${current}/${target}`}</GameText>
          </View>
        )}
      </View>
    </View>
  );
}

/**
 * Each weight is a font family of its own, so the styles below choose boldness by family and set
 * no font weight.
 */
const { bold, extraBold, semiBold } = appFonts.poppins;

/**
 * The HUD is inset by its margin on both sides, and absolute children are measured from its edges.
 * The corners subtract that margin so that they land at the shell's control inset as measured from
 * the window. Scores, values and counts use digits of equal width, so they don't shift as they
 * change.
 */
const styles = StyleSheet.create({
  hud: { position: 'absolute', top: 0, left: HUD_MARGIN, right: HUD_MARGIN, zIndex: 10, alignItems: 'center' },
  compact: { flexDirection: 'row', justifyContent: 'center', gap: 12 },
  score: { alignItems: 'center' },
  caption: { ...hud.scoreLabel, fontFamily: bold },
  smallCaption: { fontSize: 9, letterSpacing: 2.2 },
  figure: {
    fontFamily: extraBold,
    fontSize: 46,
    lineHeight: 50,
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
    textShadowColor: 'rgba(95,52,4,0.45)',
    textShadowOffset: { width: 0, height: 3 },
    textShadowRadius: 4,
  },
  smallFigure: { fontSize: 30, lineHeight: 33 },
  pills: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    marginTop: 6,
  },
  onePillRow: { flexWrap: 'nowrap', marginTop: 0 },
  corners: {
    position: 'absolute',
    left: GAME_SHELL_CONTROL_INSET - HUD_MARGIN,
    right: GAME_SHELL_CONTROL_INSET - HUD_MARGIN,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  belowPills: { flexDirection: 'row', gap: 10, marginTop: 8 },
  pill: { ...hud.pill, gap: 6 },
  timer: { paddingLeft: 12, minHeight: 32 },
  clock: { fontFamily: bold, fontSize: 13, lineHeight: 18 },
  disc: {
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255,255,255,0.08)',
  },
  value: { fontFamily: bold, fontSize: 13, color: palette.textPrimary, fontVariant: ['tabular-nums'] },
  label: { fontFamily: semiBold, fontSize: 9, letterSpacing: 0.7, color: palette.textDim, textTransform: 'uppercase' },
  practice: { paddingLeft: 12, borderColor: 'rgba(67,209,127,0.6)' },
  practiceText: { fontFamily: bold, fontSize: 10, letterSpacing: 1, color: '#7CF0C2' },
  levelPill: { paddingRight: 10, gap: 7 },
  level: {
    fontFamily: extraBold,
    fontSize: 9,
    letterSpacing: 0.6,
    paddingVertical: 1.5,
    paddingHorizontal: 6,
    borderRadius: 999,
    borderWidth: 1,
  },
  goal: { minWidth: 92 },
  goalLabel: { fontFamily: semiBold, fontSize: 11, lineHeight: 14, color: '#EFE9FF' },
  progress: { flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: 2 },
  track: { flex: 1, height: 3, borderRadius: 2, overflow: 'hidden', backgroundColor: 'rgba(255,255,255,0.14)' },
  fill: { height: 3 },
  count: { fontFamily: bold, fontSize: 9.5, lineHeight: 12, color: palette.textMuted, fontVariant: ['tabular-nums'] },
});
