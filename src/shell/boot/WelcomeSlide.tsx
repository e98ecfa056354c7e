/*
 * Draws one slide: a card with a picture, title, text and position dots, and the buttons below it.
 * The picture prefers the slide's own web address, with a bundled image as placeholder and as
 * replacement after a load error. The parent owns the position and the navigation, so the slide
 * only receives an index and two callbacks. Its single piece of state is the address that last
 * failed.
 */
import { type ImageSource } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { AppButton } from '@/kit/controls/AppButton';
import { AppText } from '@/kit/controls/AppText';
import { Picture } from '@/kit/controls/Picture';
import { appFonts } from '@/kit/theme/appFonts';
import { useBreakpoint } from '@/kit/theme/useAppLayout';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import welcome1 from '@assets/images/onboarding/welcome-1.webp';
import welcome2 from '@assets/images/onboarding/welcome-2.webp';
import welcome3 from '@assets/images/onboarding/welcome-3.webp';
import welcome4 from '@assets/images/onboarding/welcome-4.webp';

import { isAbsoluteHttpUrl } from './welcomeContent';

/**
 * Looked up by `imageKey`. An unknown key gives `undefined` although the type doesn't say so, and
 * the slide then has neither a placeholder nor a replacement picture.
 */
const BUNDLED_WELCOME_IMAGES: Readonly<Record<string, ImageSource | number>> = {
  'welcome-1': welcome1,
  'welcome-2': welcome2,
  'welcome-3': welcome3,
  'welcome-4': welcome4,
};

/** Fits the longest built-in text, so that titles and dots don't move from slide to slide. */
const TEXT_HEIGHT = { phone: 206, wide: 130 } as const;

/**
 * Kept apart so that `WelcomeSlide` can collect these props with a rest pattern and pass them on
 * whole. A prop added here reaches `SlideButton` without another change there.
 */
type ButtonProps = {
  readonly isLastSlide: boolean;
  readonly onNextPress: () => void;
  readonly onSkipPress: () => void;
};

type SlideProps = ButtonProps & {
  readonly imageKey: string;
  readonly imageUrl: string;
  readonly accessibilityLabel: string;
  readonly title: string;
  readonly body: string;
  /**
   * Counts from zero, since the dots compare it with their array index.
   */
  readonly slideIndex: number;
  readonly totalPages: number;
};

export function WelcomeSlide({
  imageKey,
  imageUrl,
  accessibilityLabel,
  title,
  body,
  slideIndex,
  totalPages,
  ...buttons
}: SlideProps) {
  const { colors, gradients } = useAppTheme();
  const { isPhone } = useBreakpoint();
  // Holds the failed address instead of a flag, so a failure counts for that address only. When
  // `imageUrl` changes, the new one is tried without any reset.
  const [failedUrl, setFailedUrl] = useState('');
  const bundled = BUNDLED_WELCOME_IMAGES[imageKey];
  // Only the request uses the trimmed address. `failedUrl` is set from and compared with the
  // untrimmed prop, so the two still match when there are spaces around it.
  const own = isAbsoluteHttpUrl(imageUrl) ? { uri: imageUrl.trim() } : undefined;
  // With the key 'welcome-2' and a valid address, the web picture is tried first, and after an
  // error `welcome2` takes its place. With an unknown key the web picture stays even after an
  // error, as there is nothing to replace it. Without a valid address the bundled picture is used
  // from the start.
  const picture = own && !(bundled && failedUrl === imageUrl) ? own : bundled;

  return (
    <View style={styles.slide}>
      <LinearGradient
        colors={gradients.onboardingCard}
        style={[styles.card, { borderColor: colors.primarySurfaceBorder }]}
      >
        <Picture
          source={picture}
          placeholder={bundled}
          contentFit="contain"
          placeholderContentFit="contain"
          label={accessibilityLabel}
          onError={() => setFailedUrl(imageUrl)}
          style={styles.picture}
        />
        <View style={{ minHeight: isPhone ? TEXT_HEIGHT.phone : TEXT_HEIGHT.wide }}>
          <Text accessibilityRole="header" style={[styles.title, { color: colors.cream }]}>
            {title}
          </Text>
          <AppText size={15} center color={'rgba(245,233,160,0.75)'} style={styles.body}>
            {body}
          </AppText>
        </View>
        <Dots current={slideIndex} total={totalPages} />
      </LinearGradient>
      <View style={styles.buttons}>
        <SlideButton {...buttons} />
      </View>
    </View>
  );
}

function SlideButton({ isLastSlide, onNextPress, onSkipPress }: ButtonProps) {
  const { colors } = useAppTheme();
  // `as const` keeps 'contained' a literal type. As a plain property it would widen to `string`
  // before it is spread into the button.
  const filled = {
    mode: 'contained',
    buttonColor: colors.cta,
    textColor: colors.onCta,
    labelStyle: styles.label,
  } as const;
  // Finishing and skipping leave the slides through the same callback, so `onNextPress` is never
  // called from the last slide.
  if (isLastSlide) {
    return (
      <AppButton {...filled} contentStyle={styles.start} onPress={onSkipPress}>
        Get Started
      </AppButton>
    );
  }
  return (
    <View style={styles.pair}>
      <AppButton
        mode="text"
        textColor={colors.cream}
        labelStyle={styles.label}
        contentStyle={styles.skip}
        onPress={onSkipPress}
      >
        Skip
      </AppButton>
      <AppButton {...filled} contentStyle={styles.next} onPress={onNextPress}>
        Next
      </AppButton>
    </View>
  );
}

/**
 * With `total` 4 and `current` 1 there are four dots, and the second is 22 wide instead of 8. A
 * `current` outside the range highlights none. The other dots get `false` in their style list,
 * which React Native ignores.
 */
function Dots({ current, total }: { readonly current: number; readonly total: number }) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.dots}>
      {Array.from({ length: total }, (_, index) => (
        <View key={index} style={[styles.dot, index === current && { width: 22, backgroundColor: colors.cta }]} />
      ))}
    </View>
  );
}

/**
 * The card and the button row share a maximum width of 720, so their edges stay aligned on wide
 * screens.
 */
const styles = StyleSheet.create({
  slide: { flex: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center', padding: 20, gap: 24 },
  // All cards have the same height, so that the buttons don't move from slide to slide.
  card: {
    flex: 1,
    width: '100%',
    maxWidth: 720,
    maxHeight: 620,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 20,
    paddingVertical: 24,
    borderRadius: 28,
    borderWidth: StyleSheet.hairlineWidth,
  },
  // On a short screen the picture shrinks, never the text.
  picture: { width: '100%', height: 320, flexShrink: 1, pointerEvents: 'none' },
  title: { marginTop: 20, fontFamily: appFonts.amiko.bold, fontSize: 26, lineHeight: 32, textAlign: 'center' },
  body: { marginTop: 12, alignSelf: 'center', maxWidth: 440 },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 8, marginTop: 22 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: 'rgba(245,233,160,0.3)' },
  buttons: { width: '100%', maxWidth: 720 },
  pair: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  label: { fontSize: 16 },
  start: { height: 54 },
  skip: { height: 52 },
  next: { width: 150, height: 52 },
});
