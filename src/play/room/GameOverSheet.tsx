/*
 * Lays out the result of a finished run as a bottom sheet on tall screens and as a centred card on
 * wide ones. The submission status steers most of it: it picks between local and server numbers,
 * chooses which problem to show, and decides through `primaryAction` what the main button says and
 * does. The sheet submits nothing by itself; each press goes to a handler from the props. Its only
 * own motion state is the slide-up offset, which starts at mount.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect, type ReactNode } from 'react';
import {
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';
import { useDoubleTapShield } from '@/kit/messages/DoubleTapShield';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { GameButton } from '@/play/kit/GameButton';
import { grouped } from '@/play/kit/grouped';

import { BackdropExit } from './BackdropExit';
import { type GameOverStatus, headlineOf, primaryAction, statusLine } from './gameOverTexts';
import { ScoreTicker } from './ScoreTicker';
import { useContentInsets } from './useContentInsets';

export type SheetProps = {
  /**
   * The local score, shown until the run is submitted, and afterwards too if the server gave none.
   */
  readonly score: number;
  readonly bestScore?: number | null;
  /** A `GameOverReason`; one that is not in the list reads "Round complete". */
  readonly reason: string;
  readonly isPractice: boolean;
  /**
   * Used only once the status is "submitted". A 0 from the server still replaces the local score,
   * because only null and undefined fall back.
   */
  readonly serverScore?: number | null;
  readonly serverBest?: number | null;
  readonly status: GameOverStatus;
  /**
   * Shown only while the status is "error"; `refusal` is shown only after "submitted".
   */
  readonly errorMessage?: string | null;
  readonly pendingSync?: boolean;
  readonly refusal?: string | null;
  /**
   * Goes into the choice of the main button's label and action, and is also that button's key, so
   * a change mounts a new button.
   */
  readonly hasMoreAttempts: boolean;
  /**
   * These three handlers are optional, and the main button does nothing when the one its action
   * needs is missing.
   */
  readonly onSubmit?: () => void;
  readonly onRetry?: () => void;
  readonly onPlayAgain?: () => void;
  /** The mastery title for the level that was reached. */
  readonly levelBadge?: ReactNode;
  /** Cards that invite the player to paid games; shown only after practice rounds. */
  readonly practiceCards?: ReactNode;
  /**
   * Applied last, so it wins over the sheet's own styles.
   */
  readonly style?: StyleProp<ViewStyle>;
  /** Leaves the game room. */
  readonly exit: () => void;
};

const SLIDE = { duration: 240, easing: Easing.out(Easing.cubic) };
/**
 * How far below its place the sheet starts, in layout units.
 */
const HIDDEN_OFFSET = 800;

/** The game-over sheet: why the run ended, the score, whether it was recorded, and the next step. */
export function GameOverSheet({
  score,
  bestScore,
  reason,
  isPractice,
  serverScore,
  serverBest,
  status,
  errorMessage,
  pendingSync,
  refusal,
  hasMoreAttempts,
  onSubmit,
  onRetry,
  onPlayAgain,
  levelBadge,
  practiceCards,
  style,
  exit,
}: SheetProps) {
  const { colors } = useAppTheme();
  const { width, height } = useWindowDimensions();
  const bottomInset = useContentInsets().bottom;
  // A square window counts as tall and gets the bottom sheet.
  const isWide = width > height;
  const entrance = useEntrance();

  const isSubmitted = status === 'submitted';
  // The server's best wins after submission, with the local one as fallback. If the result is null
  // or 0, the "Best" row is not drawn.
  const best = isSubmitted ? (serverBest ?? bestScore) : bestScore;
  const { icon, title } = headlineOf(reason);
  // A refusal belongs to a run that was sent and answered, an error message to one that failed, so
  // at most one of them is shown. An empty text draws no banner.
  const problem = status === 'error' ? errorMessage : isSubmitted ? refusal : null;
  const { label, action } = primaryAction({ isPractice, status }, hasMoreAttempts);
  // `primaryAction` returns a key of this map rather than a function, so the choice of the next
  // step stays apart from the handlers.
  const actions = { playAgain: onPlayAgain, exit, retry: onRetry, submit: onSubmit };
  // Disables the main button while the score is being sent. Close, the backdrop and "Back to
  // lobby" still leave.
  const isBusy = status === 'submitting';
  // The game may close under a finger that is about to play the next attempt.
  useDoubleTapShield(hasMoreAttempts);
  // The wide card keeps 24 free in height: a 390 high window allows 366. The tall sheet takes at
  // most 92 percent, so 736 of 800, and pads its bottom by at least 32: an inset of 34 gives 46,
  // an inset of 10 gives 32.
  const shape = isWide
    ? [styles.card, { maxHeight: height - 24 }]
    : [styles.sheet, { maxHeight: height * 0.92, paddingBottom: Math.max(32, bottomInset + 12) }];

  // The backdrop comes first, so the sheet lies over it and a touch on the sheet is not a tap on
  // the backdrop. The texts and cards scroll, while the buttons below them don't.
  return (
    <View accessibilityViewIsModal style={[styles.screen, isWide && styles.centred]}>
      <View style={[StyleSheet.absoluteFill, { backgroundColor: colors.modalBackdrop }]}>
        <BackdropExit onExit={exit} />
      </View>
      <Animated.View
        style={[shape, { backgroundColor: colors.sheetSurface, borderColor: colors.cardBorder }, entrance, style]}
      >
        <ScrollView
          style={styles.scroll}
          bounces={false}
          contentContainerStyle={isWide ? styles.wideContent : styles.content}
          overScrollMode="never"
          showsVerticalScrollIndicator={false}
        >
          {isWide ? null : <View style={[styles.handle, { backgroundColor: colors.overlayWhite }]} />}
          <View style={styles.header}>
            <View style={[styles.badge, { backgroundColor: colors.cardSurface }]}>
              <Ionicons color={reason === 'completed' ? colors.orange : colors.accentViolet} name={icon} size={26} />
            </View>
            <View style={styles.headline}>
              <Text accessibilityRole="header" style={[styles.title, { color: colors.onBackground }]}>
                {title}
              </Text>
              <Text accessibilityLiveRegion="polite" style={[styles.line, { color: colors.mutedText }]}>
                {statusLine({ isPractice, status, pendingSync, refusal })}
              </Text>
            </View>
            <Pressable accessibilityLabel="Close" accessibilityRole="button" onPress={exit} style={styles.close}>
              <Ionicons color={colors.mutedText} name="close" size={24} />
            </Pressable>
          </View>

          <View
            style={[
              styles.scoreCard,
              isWide && styles.lowCard,
              { backgroundColor: colors.cardSurface, borderColor: colors.cardBorder },
            ]}
          >
            <Text style={[styles.caption, { color: colors.mutedText }]}>YOUR SCORE</Text>
            <ScoreTicker
              textStyle={[styles.score, isWide && styles.lowScore, { color: colors.onBackground }]}
              value={isSubmitted ? (serverScore ?? score) : score}
            />
            {best ? (
              <View style={styles.best}>
                <Ionicons color={colors.orange} name="ribbon" size={16} />
                <Text style={[styles.bestText, { color: colors.orange }]}>{`Best: ${grouped(best)}`}</Text>
              </View>
            ) : null}
            {levelBadge ? <View style={styles.level}>{levelBadge}</View> : null}
          </View>

          {isPractice ? practiceCards : null}
          {problem ? (
            <View
              accessibilityRole="alert"
              style={[
                styles.problem,
                { backgroundColor: colors.errorBannerBackground, borderColor: colors.errorBannerBorder },
              ]}
            >
              <Ionicons color={colors.danger} name="alert-circle" size={18} />
              <Text numberOfLines={3} style={[styles.problemText, { color: colors.onBackground }]}>
                {problem}
              </Text>
            </View>
          ) : null}
        </ScrollView>
        <View style={isWide ? styles.wideActions : styles.actions}>
          <GameButton
            key={String(hasMoreAttempts)}
            buttonColor={colors.cta}
            contentStyle={isWide ? undefined : styles.tall}
            disabled={isBusy}
            loading={isBusy}
            mode="contained"
            onPress={actions[action]}
            style={[styles.primary, isWide && styles.widePrimary]}
            textColor={colors.onCta}
            theme={{ colors: { surfaceDisabled: colors.orangeDark, onSurfaceDisabled: colors.onPrimary } }}
          >
            {label}
          </GameButton>
          <GameButton mode="text" onPress={exit} textColor={colors.mutedText}>
            Back to lobby
          </GameButton>
        </View>
      </Animated.View>
    </View>
  );
}

/** Slides the sheet up at mount. */
function useEntrance() {
  const offset = useSharedValue(HIDDEN_OFFSET);
  // Runs once for each mount. `GameOverModal` mounts the sheet only while visible, so each opening
  // slides up again. The cleanup stops a slide that is cut short by closing.
  useEffect(() => {
    offset.set(withTiming(0, SLIDE));
    return () => cancelAll(offset);
  }, [offset]);
  return useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));
}

/**
 * Digits of equal width keep the score from shifting sideways as it ticks. `as const` keeps the
 * literal type, which the style types require.
 */
const digits = { fontVariant: ['tabular-nums' as const] };

/**
 * `scroll` may shrink but not grow: a short sheet is only as high as its content, and when the
 * maximum height is reached the scroll area gives way, not the actions. `wideActions` reverses the
 * row, so the main button, first in the markup, stands on the right.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end' },
  centred: { justifyContent: 'center', alignItems: 'center' },
  sheet: {
    width: '100%',
    paddingHorizontal: 20,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1,
  },
  card: { width: '100%', maxWidth: 460, paddingHorizontal: 20, borderRadius: 24, borderWidth: 1 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { gap: 14, paddingTop: 10 },
  wideContent: { gap: 10, paddingTop: 14 },
  handle: { width: 42, height: 4, borderRadius: 2, alignSelf: 'center' },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  badge: { width: 48, height: 48, borderRadius: 24, alignItems: 'center', justifyContent: 'center' },
  headline: { flex: 1 },
  title: { fontFamily: appFonts.poppins.bold, fontSize: 20, lineHeight: 27 },
  line: { fontFamily: appFonts.poppins.regular, fontSize: 13, lineHeight: 19 },
  close: { width: 44, height: 44, marginRight: -10, alignItems: 'center', justifyContent: 'center' },
  scoreCard: { alignItems: 'center', paddingVertical: 18, paddingHorizontal: 16, borderRadius: 20, borderWidth: 1 },
  lowCard: { paddingVertical: 10 },
  caption: { fontFamily: appFonts.poppins.semiBold, fontSize: 12, letterSpacing: 1.6 },
  score: { ...digits, fontFamily: appFonts.inter.extraBold, fontSize: 44, lineHeight: 54 },
  lowScore: { fontSize: 32, lineHeight: 39 },
  best: { flexDirection: 'row', alignItems: 'center', gap: 5, marginTop: 2 },
  bestText: { ...digits, fontFamily: appFonts.inter.bold, fontSize: 14 },
  level: { alignItems: 'center', marginTop: 12 },
  problem: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 12, borderRadius: 12, borderWidth: 1 },
  problemText: { flex: 1, fontFamily: appFonts.poppins.medium, fontSize: 13, lineHeight: 19 },
  // The actions are outside the scroll view, so they are always visible.
  actions: { gap: 4, paddingTop: 14 },
  wideActions: { flexDirection: 'row-reverse', alignItems: 'center', gap: 10, paddingTop: 10, paddingBottom: 18 },
  primary: { borderRadius: 16 },
  widePrimary: { flex: 1 },
  tall: { minHeight: 54 },
});
