/*
 * Shows a picture and a short notice under a given title, with the title placed exactly once.
 * Without a `header` the standard title bar with its back button carries it; with one, even null,
 * the title moves below the picture.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { AppTitleHeader } from '@/kit/controls/AppTitleHeader';
import { Picture } from '@/kit/controls/Picture';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import play from '@assets/images/onboarding/welcome-1.webp';
import prizes from '@assets/images/onboarding/welcome-2.webp';
import money from '@assets/images/onboarding/welcome-3.webp';
import safety from '@assets/images/onboarding/welcome-4.webp';

/**
 * The keys are the values that `picture` accepts, so a new picture needs only an entry here.
 */
const PICTURES = { play, prizes, money, safety };

/**
 * Leaving `header` out and passing null differ: the first gives the standard bar, the second no
 * bar at all. The code therefore compares with undefined and not for truthiness.
 */
type Props = {
  readonly title: string;
  readonly picture?: keyof typeof PICTURES;
  /** Where the way back should not show: another header, or null for none. */
  readonly header?: ReactNode;
};

/** Stands in for a screen that is not built yet. */
export function ComingSoon({ title, picture = 'play', header }: Props) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      {header === undefined ? <AppTitleHeader title={title} useBackButton headerStyle={styles.header} /> : header}
      <View style={styles.centre}>
        <Picture source={PICTURES[picture]} contentFit="contain" transition={200} style={styles.picture} />
        {header !== undefined && (
          <AppText header variant="title" center>
            {title}
          </AppText>
        )}
        <AppText size={16} center muted>
          Coming soon
        </AppText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignSelf: 'stretch' },
  header: { paddingHorizontal: 12 },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24, gap: 8 },
  // On a short screen the picture gives way, never the text.
  picture: { width: '100%', maxWidth: 280, height: 246, flexShrink: 1, marginBottom: 8 },
});
