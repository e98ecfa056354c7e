import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useIsTurned } from '@/kit/theme/useIsTurned';

import { Countdown } from './Countdown';
import { GameText } from './GameText';
import { grouped } from './grouped';
import { type LiveNumber, useLiveNumber } from './liveNumber';
import { useRollingNumber } from './useRollingNumber';
import { useScoreFontSize } from './useScoreFontSize';

type IconName = ComponentProps<typeof Ionicons>['name'];

type Objective = {
  readonly current: number;
  readonly total: number;
  readonly label?: string | undefined;
  readonly icon?: IconName;
};

type Props = {
  readonly score: number | LiveNumber;
  readonly bestScore?: number | LiveNumber | null;
  readonly moves?: number | LiveNumber | null;
  readonly objective?: Objective | null;
  readonly attemptDeadline?: Date | null;
  readonly attemptFrozenMs?: number | null;
  readonly onAttemptElapsed?: () => void;
  readonly onAttemptCriticalTick?: (seconds: number) => void;
  readonly competitionEndsAt?: Date | null;
  readonly attemptNumber?: number | null;
  readonly attemptsTotal?: number | null;
  readonly isPractice?: boolean;
  readonly topInset?: number;
  /** Layout switches. `topBar` wins over `vertical`, and `vertical` over `compact`. */
  readonly compact?: boolean;
  readonly vertical?: boolean;
  readonly topBar?: boolean;
  /** The game's own chips, placed first. */
  readonly extraChips?: ReactNode;
  /** Moves the chips of the top bar up. */
  readonly chipsLift?: number;
  /** Reports the chip row's position from the top of the screen, before `chipsLift` is applied. */
  readonly onChipsLayout?: (place: { readonly y: number; readonly height: number }) => void;
  readonly style?: StyleProp<ViewStyle>;
};

/** The HUD at the top of a board game: the score, and chips for moves, objective, clock and attempt. */
export function ArcadeHUD({
  score,
  bestScore,
  topInset = 0,
  compact = false,
  vertical = false,
  topBar = false,
  extraChips,
  chipsLift = 0,
  onChipsLayout,
  style,
  ...chips
}: Props) {
  const layout = topBar ? topBarLayout : vertical ? verticalLayout : compact ? compactLayout : defaultLayout;
  const marginTop = topInset + (topBar ? 4 : 0);
  const isUpright = useWindowDimensions().width < TOP_BAR_FROM;
  const isTurned = useIsTurned();
  return (
    <View pointerEvents="box-none" style={[layout.box, { marginTop }, topBar && isUpright && styles.uprightBar, style]}>
      <ScoreRow bestScore={bestScore ?? 0} layout={layout} score={score} />
      <View
        onLayout={({ nativeEvent: { layout: place } }) =>
          onChipsLayout?.({ y: marginTop + place.y, height: place.height })
        }
        style={[
          styles.chips,
          layout.chips,
          layout === defaultLayout && isTurned && styles.wrapped,
          topBar && isUpright && styles.uprightChips,
          topBar && chipsLift > 0 && { transform: [{ translateY: -chipsLift }] },
        ]}
      >
        {extraChips}
        <HudChips {...chips} isSmall={topBar} />
      </View>
    </View>
  );
}

type ScoreRowProps = {
  readonly score: number | LiveNumber;
  readonly bestScore: number | LiveNumber;
  readonly layout: { readonly scoreRow: ViewStyle; readonly score: { readonly fontSize: number } };
};

/** The score and the best score, which roll up to their values. In a record run both rise with every tick. */
function ScoreRow({ score, bestScore, layout }: ScoreRowProps) {
  const { colors } = useAppTheme();
  const scoreText = grouped(useRollingNumber(score));
  const best = useRollingNumber(bestScore);
  const bestText = best > 0 ? grouped(best) : '';
  const fontSize = useScoreFontSize(layout.score.fontSize, scoreText, bestText);
  return (
    <View style={layout.scoreRow}>
      <GameText style={[styles.score, layout.score, { fontSize, color: colors.onBackground }]}>{scoreText}</GameText>
      {bestText ? (
        <View accessibilityLabel={`Best ${bestText}`} accessible style={styles.best}>
          <Ionicons color={colors.cta} name="trophy" size={layout.score.fontSize > 30 ? 15 : 12} />
          <GameText style={[styles.bestText, { color: colors.cta }]}>{bestText}</GameText>
        </View>
      ) : null}
    </View>
  );
}

type ChipsProps = Pick<
  Props,
  | 'moves'
  | 'objective'
  | 'attemptDeadline'
  | 'attemptFrozenMs'
  | 'onAttemptElapsed'
  | 'onAttemptCriticalTick'
  | 'competitionEndsAt'
  | 'attemptNumber'
  | 'attemptsTotal'
  | 'isPractice'
> & { readonly isSmall: boolean };

function HudChips({
  moves,
  objective,
  attemptDeadline,
  attemptFrozenMs,
  onAttemptElapsed,
  onAttemptCriticalTick,
  competitionEndsAt,
  attemptNumber,
  attemptsTotal,
  isPractice,
  isSmall,
}: ChipsProps) {
  const { colors } = useAppTheme();
  const text = [styles.chipText, isSmall && styles.smallText, { color: colors.onBackground }];
  return (
    <>
      {moves !== undefined && moves !== null ? (
        <Chip border={colors.primarySurfaceBorder} isSmall={isSmall}>
          <Ionicons color={colors.mutedText} name="swap-horizontal" size={13} />
          <LiveText style={text} value={moves} />
          <GameText style={[text, styles.word]}>moves</GameText>
        </Chip>
      ) : null}
      {objective ? (
        <Chip border={colors.infoBannerBorder} isSmall={isSmall} shrinks>
          <Ionicons color={colors.accentBlue} name={objective.icon ?? 'sparkles'} size={13} />
          <GameText style={text}>{`${grouped(objective.current)}/${grouped(objective.total)}`}</GameText>
          {objective.label ? (
            <GameText numberOfLines={1} style={[text, styles.word, styles.shrinking]}>
              {objective.label}
            </GameText>
          ) : null}
        </Chip>
      ) : null}
      {attemptDeadline ? (
        <Chip border={colors.cardBorder} isSmall={isSmall}>
          <Countdown
            deadline={attemptDeadline}
            expiredLabel="00:00"
            frozenMs={attemptFrozenMs}
            icon
            onCriticalTick={onAttemptCriticalTick}
            onElapsed={onAttemptElapsed}
            textStyle={isSmall && styles.smallClock}
          />
        </Chip>
      ) : null}
      {isPractice ? (
        <Chip border={colors.success} isSmall={isSmall}>
          <GameText style={[text, styles.practice, { color: colors.successBright }]}>PRACTICE</GameText>
        </Chip>
      ) : attemptNumber && attemptsTotal ? (
        <Chip border={colors.cardBorder} isSmall={isSmall}>
          <GameText style={text}>{`try ${attemptNumber}/${attemptsTotal}`}</GameText>
        </Chip>
      ) : competitionEndsAt ? (
        <Chip border={colors.cardBorder} isSmall={isSmall}>
          <Countdown deadline={competitionEndsAt} icon label="Comp" variant="inline" />
        </Chip>
      ) : null}
    </>
  );
}

function Chip({
  border,
  isSmall,
  shrinks = false,
  children,
}: {
  readonly border: string;
  readonly isSmall: boolean;
  readonly shrinks?: boolean;
  readonly children: ReactNode;
}) {
  const { colors } = useAppTheme();
  return (
    <View
      style={[
        styles.chip,
        isSmall && styles.smallChip,
        shrinks && styles.shrinking,
        { backgroundColor: colors.overlayDark, borderColor: border },
      ]}
    >
      {children}
    </View>
  );
}

type NumberProps = { readonly value: number | LiveNumber; readonly style?: StyleProp<TextStyle> };

function LiveText({ value, style }: NumberProps) {
  return <GameText style={style}>{grouped(useLiveNumber(value))}</GameText>;
}

const digits = { fontVariant: ['tabular-nums' as const] };

/** In a narrower window, such as a phone held upright, the chips of the top bar stand under the score. */
const TOP_BAR_FROM = 520;

const styles = StyleSheet.create({
  score: {
    ...digits,
    fontFamily: appFonts.inter.extraBold,
    textShadowColor: 'rgba(0,0,0,0.35)',
    textShadowOffset: { width: 0, height: 2 },
    textShadowRadius: 8,
  },
  uprightBar: { flexWrap: 'wrap', justifyContent: 'center' },
  uprightChips: { flexShrink: 1, flexWrap: 'wrap', justifyContent: 'flex-end' },
  best: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  bestText: { ...digits, fontFamily: appFonts.inter.bold, fontSize: 14 },
  chips: { flexDirection: 'row', alignItems: 'center' },
  // Beside the board of a turned phone.
  wrapped: { flexWrap: 'wrap' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    minHeight: 30,
    paddingHorizontal: 9,
    borderRadius: 999,
    borderWidth: 1,
  },
  shrinking: { flexShrink: 1 },
  smallChip: { minHeight: 25, paddingHorizontal: 8, gap: 4 },
  chipText: { ...digits, fontFamily: appFonts.inter.semiBold, fontSize: 13, lineHeight: 17 },
  smallText: { fontSize: 11, lineHeight: 15 },
  word: { fontFamily: appFonts.poppins.medium, opacity: 0.78 },
  practice: { fontFamily: appFonts.poppins.semiBold, fontSize: 11, letterSpacing: 0.8 },
  smallClock: { fontSize: 13, lineHeight: 17 },
});

const defaultLayout = StyleSheet.create({
  box: { alignItems: 'center', gap: 6, marginBottom: 10 },
  scoreRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 10,
    maxWidth: '100%',
  },
  score: { fontSize: 40, lineHeight: 46 },
  // One line: a second one would push the board down in the middle of a run.
  chips: { justifyContent: 'center', gap: 6, maxWidth: '100%' },
});

const compactLayout = StyleSheet.create({
  box: { alignItems: 'center', gap: 4, marginHorizontal: 56 },
  scoreRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  score: { fontSize: 26, lineHeight: 32 },
  chips: { justifyContent: 'center', gap: 6 },
});

const verticalLayout = StyleSheet.create({
  box: { width: '100%', alignItems: 'center', gap: 6 },
  scoreRow: { alignItems: 'center', gap: 2 },
  score: { fontSize: 22, lineHeight: 27 },
  chips: { flexDirection: 'column', gap: 6 },
});

const topBarLayout = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    minHeight: 36,
    marginHorizontal: 64,
  },
  // One line high, whatever the score: beside a long one the best score wraps out of sight. A taller bar would shrink
  // the table under the player's finger.
  scoreRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    flexShrink: 1,
    alignItems: 'center',
    columnGap: 8,
    height: 26,
    overflow: 'hidden',
  },
  score: { fontSize: 21, lineHeight: 26 },
  chips: { gap: 5 },
});
