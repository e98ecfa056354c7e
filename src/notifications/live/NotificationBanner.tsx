/*
 * Draws the notification that `useNotificationBanner` hands out, and passes touches, pointer and
 * focus back to it. The hook decides when a banner comes, leaves and is gone; the code here only
 * turns `isLeaving` into movement. While there is no notification nothing is mounted, so a banner
 * that follows such a gap slides in from the start.
 */
import { useEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, ReduceMotion, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { IconAvatar } from '@/account/IconAvatar';
import { AppText } from '@/kit/controls/AppText';
import { cancelAll } from '@/kit/controls/cancelAll';
import { IconButton } from '@/kit/controls/IconButton';
import { Touchable } from '@/kit/controls/Touchable';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useLiveReducedMotion } from '@/platform/reduceMotion';

import { BANNER_TIMES_MS, useNotificationBanner } from './useNotificationBanner';

/**
 * How far above its place the card starts, in layout points. Negative is up.
 */
const HIDDEN_OFFSET = -120;

/** Shows each live notification over the top of the screen. Only its card takes touches. */
export function NotificationBanner() {
  const { colors } = useAppTheme();
  // `hold` and `release` are tied to the pointer and to keyboard focus alike, so either can keep
  // the banner while somebody reads it.
  const { notification, isLeaving, hold, release, hide, open } = useNotificationBanner();
  if (!notification) return null;

  const { category, title, body, actor } = notification;
  // Typed by plain string so that any category can be looked up. One without an entry here gets
  // the primary colour.
  const accents: Record<string, string> = { transactional: colors.warningBannerBorder, social: colors.readReceipt };
  return (
    <View role="status" style={styles.layer}>
      <Slide isLeaving={isLeaving}>
        {/* Hold on pointer move, not enter: a pointer that happens to rest here would keep the banner for ever. */}
        <View
          onPointerMove={hold}
          onPointerLeave={release}
          style={[styles.card, { backgroundColor: colors.sheetSurface, borderColor: colors.cardBorder }]}
        >
          <View style={[styles.stripe, { backgroundColor: accents[category] ?? colors.primary }]} />
          <Touchable label={`${title}. ${body}`} onPress={open} onFocus={hold} onBlur={release} style={styles.message}>
            <IconAvatar uri={actor?.avatar_url} icon="notifications" size={36} />
            <View style={styles.texts}>
              <AppText weight="semiBold" numberOfLines={1}>
                {title}
              </AppText>
              <AppText variant="caption" numberOfLines={2}>
                {body}
              </AppText>
            </View>
          </Touchable>
          <IconButton icon="close" label="Dismiss notification" size={32} filled onPress={hide} />
        </View>
      </Slide>
    </View>
  );
}

/** Slides and fades in from above, and out again; with reduced motion it only fades. */
function Slide({ isLeaving, children }: { readonly isLeaving: boolean; readonly children: ReactNode }) {
  // Read during render and not in the effect, so a change of the setting doesn't start the
  // animation again.
  const distance = useLiveReducedMotion() ? 0 : HIDDEN_OFFSET;
  // Runs from 0, hidden, to 1, in place. Opacity and position both follow it, so they can't drift
  // apart.
  const presence = useSharedValue(0);
  // Runs on mount and again when `isLeaving` changes. A banner that is dismissed while still
  // sliding in turns back from where it is, as the timing starts at the current value.
  useEffect(() => {
    const timing = { duration: BANNER_TIMES_MS.leaving, easing: Easing.out(Easing.quad) };
    // `ReduceMotion.Never` keeps the fade. By default Reanimated would jump to the end value when
    // the system asks for less motion, and the slide is already taken out by `distance`.
    presence.set(withTiming(isLeaving ? 0 : 1, { ...timing, reduceMotion: ReduceMotion.Never }));
    return () => cancelAll(presence);
  }, [isLeaving, presence]);
  // At a presence of 0.25 the card has a quarter of its opacity and sits at 0.75 * -120 = -90.
  // With a distance of 0 only the opacity changes.
  const motion = useAnimatedStyle(() => ({
    opacity: presence.get(),
    transform: [{ translateY: (1 - presence.get()) * distance }],
  }));
  return <Animated.View style={[styles.frame, motion]}>{children}</Animated.View>;
}

/**
 * The layer spans the full width, and 'box-none' lets touches beside its children through to the
 * screen below. On a wide screen the frame stops at 480 and is centred.
 */
const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 9000,
    alignItems: 'center',
    padding: space.sm,
    pointerEvents: 'box-none',
  },
  frame: { width: '100%', maxWidth: 480 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: space.sm,
    borderRadius: radius.card,
    borderWidth: 1,
    boxShadow: '0 6px 20px rgba(0, 0, 0, 0.28)',
  },
  stripe: { width: 4, alignSelf: 'stretch', marginVertical: space.md, borderRadius: 2 },
  message: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingVertical: space.md,
    paddingHorizontal: space.sm,
  },
  texts: { flex: 1 },
});
