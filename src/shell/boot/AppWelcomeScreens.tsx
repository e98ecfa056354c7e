/*
 * Lays the welcome slides side by side in one wide row and shifts it under a clipped column. Two
 * values track the position: a shared offset moves the row during drags and animations, while the
 * page state follows when a transition has finished. The page state decides which slide takes
 * touches and where Next counts from. A page change by swipe or by button goes through the same
 * transition, so both are kept in step in one place.
 */
import { useContext, useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';

import { useAppContent } from '@/account/useAppContent';
import { persistOnboardingCompleted, setCompletedOnboarding } from '@/core/app/appLoadingSlice';
import { APP_MAX_SCREEN_WIDTH } from '@/core/constants';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useAppDispatch } from '@/store/hooks';

import { FALLBACK_WELCOME_CONTENT, slidesOf, type WelcomeContent } from './welcomeContent';
import { draggedOffset, pageAfterDrag } from './welcomePager';
import { WelcomeSlide } from './WelcomeSlide';

const PAGE_TRANSITION = { duration: 260, easing: Easing.out(Easing.cubic) };
const SNAPBACK_SPRING = { damping: 22, stiffness: 180, mass: 0.4, overshootClamping: false };

/** The first-run slides, paged by a swipe or by Next. Skip and Get Started complete onboarding. */
export function AppWelcomeScreens() {
  const dispatch = useAppDispatch();
  const { colors } = useAppTheme();
  const window = useWindowDimensions();
  const bottomInset = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  const { data } = useAppContent<WelcomeContent>('onboarding-welcome', FALLBACK_WELCOME_CONTENT);
  const slides = slidesOf(data);
  const lastPage = slides.length - 1;
  // A reported window width of 0 gives the cap instead of a row without width, and a window wider
  // than the cap is held to it.
  const width = Math.min(window.width > 0 ? window.width : APP_MAX_SCREEN_WIDTH, APP_MAX_SCREEN_WIDTH);

  const [page, setPage] = useState(0);
  // The page state itself isn't lowered when the document shrinks. At page 2 with two slides left,
  // lastPage is 1 and so is this, so the second slide takes the touches.
  const committed = Math.min(page, lastPage);
  /** The fractional page that the row is drawn at. */
  const offset = useSharedValue(0);
  const dragStart = useSharedValue(0);
  useEffect(() => {
    // The service's document may arrive with fewer slides than the player has already paged through.
    if (page > lastPage) offset.set(lastPage);
  }, [page, lastPage, offset]);

  // The callback runs on the UI thread, so the React state has to be set through scheduleOnRN. A
  // transition cut short by a drag or a newer animation reports finished as false and leaves the
  // page as it was.
  const moveTo = (target: number) => {
    'worklet';
    offset.set(
      withTiming(target, PAGE_TRANSITION, (finished) => {
        if (!finished) return;
        dragStart.set(target);
        scheduleOnRN(setPage, target);
      }),
    );
  };

  const drag = horizontalDrag()
    .onStart(() => {
      'worklet';
      // Catches a row that is still moving. If it stands at 0.4, the drag goes on from 0.4 instead
      // of jumping to a whole page.
      cancelAnimation(offset);
      dragStart.set(offset.get());
    })
    .onUpdate((event) => {
      'worklet';
      offset.set(draggedOffset(dragStart.get(), event.translationX, width, lastPage));
    })
    .onEnd((event) => {
      'worklet';
      // A target equal to the start means no page change, so the spring needs no callback and the
      // page state stays. Any other target must go through moveTo, or the row would move while the
      // old slide kept the touches.
      const target = pageAfterDrag(dragStart.get(), event, width, lastPage);
      if (target === dragStart.get()) offset.set(withSpring(target, SNAPBACK_SPRING));
      else moveTo(target);
    });

  // At offset 1 and a width of 400, the row shifts 400 to the left and shows the second slide.
  const row = useAnimatedStyle(() => ({ transform: [{ translateX: -offset.get() * width }] }));

  const finish = () => {
    dispatch(setCompletedOnboarding(true));
    void persistOnboardingCompleted();
  };
  // Counts from the clamped page, so a press on the last slide finishes even after the document
  // has shrunk. A second press during a transition aims at the same page, because the state hasn't
  // moved yet.
  const next = () => {
    if (committed === lastPage) finish();
    else moveTo(committed + 1);
  };

  // The slides all stay mounted, so those out of view must be closed to touches and hidden from
  // screen readers.
  return (
    <View style={[styles.root, { paddingBottom: bottomInset, backgroundColor: colors.onboardingBackground }]}>
      <View style={[styles.column, { width }]}>
        <GestureDetector gesture={drag}>
          <Animated.View testID="slides" style={[styles.row, { width: width * slides.length }, row]}>
            {slides.map((slide, index) => (
              <View
                key={`${index} ${slide.image_key}`}
                style={[styles.holder, { width }]}
                pointerEvents={index === committed ? 'auto' : 'none'}
                aria-hidden={index !== committed}
                importantForAccessibility={index === committed ? 'auto' : 'no-hide-descendants'}
              >
                <WelcomeSlide
                  imageKey={slide.image_key}
                  imageUrl={slide.image_url}
                  accessibilityLabel={slide.accessibility_label}
                  title={slide.title}
                  body={slide.body}
                  slideIndex={index}
                  totalPages={slides.length}
                  isLastSlide={index === lastPage}
                  onNextPress={next}
                  onSkipPress={finish}
                />
              </View>
            ))}
          </Animated.View>
        </GestureDetector>
      </View>
    </View>
  );
}

/**
 * Becomes active after 10 points sideways and gives up after 15 points up or down, which leaves a
 * mostly vertical movement to other gestures.
 */
function horizontalDrag() {
  return Gesture.Pan().activeOffsetX([-10, 10]).failOffsetY([-15, 15]);
}

const styles = StyleSheet.create({
  root: { flex: 1, alignSelf: 'stretch', alignItems: 'center' },
  column: { flex: 1, maxWidth: '100%', overflow: 'hidden' },
  row: { flex: 1, flexDirection: 'row' },
  holder: { height: '100%', alignItems: 'center', justifyContent: 'center' },
});
