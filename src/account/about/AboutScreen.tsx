import { StyleSheet, View } from 'react-native';

import { ACCOUNT_ROUTE } from '@/account/accountRoutes';
import { useAppContent } from '@/account/useAppContent';
import { validRows } from '@/core/api/schemas';
import { useClock } from '@/core/device/clock';
import { OPERATOR } from '@/core/settings/settings';
import { AppText } from '@/kit/controls/AppText';
import { Gradient } from '@/kit/controls/Gradient';
import { Screen } from '@/kit/controls/Screen';
import { SectionHeader } from '@/kit/controls/SectionHeader';
import { radius, space } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

import { aboutContent, aboutDocument } from './aboutContent';
import { SectionRenderer } from './SectionRenderer';

/**
 * Built once when the module loads, so every render passes the same object to the content hook.
 */
const FALLBACK_ABOUT_CONTENT = aboutDocument(OPERATOR);

export function AboutScreen() {
  const { colors } = useAppTheme();
  // Typed as unknown because its shape is not established until the schema check on the next line.
  const { data } = useAppContent<unknown>('about', FALLBACK_ABOUT_CONTENT);
  // The document is wrapped in a one-item list to use the row validator. If it fails, the list has
  // no first item and the whole built-in document is used, so the two are not mixed.
  const { hero, sections, copyright } = validRows(aboutContent, [data])[0] ?? FALLBACK_ABOUT_CONTENT;
  // The year follows the device's local time zone.
  const year = useClock((ms) => new Date(ms).getFullYear());
  return (
    <Screen narrow title="About" fallbackHref={ACCOUNT_ROUTE} scroll contentStyle={styles.content}>
      <Gradient colors={[colors.primary, colors.primaryDark]} style={styles.hero}>
        <AppText variant="display" color="onPrimary">
          {hero.brand}
        </AppText>
        <AppText variant="heading" color="onPrimary">
          {hero.tagline}
        </AppText>
        <AppText color="onPrimary">{hero.sub}</AppText>
      </Gradient>
      {sections.map((section, index) => (
        <View key={`${section.type}-${index}`} style={styles.section}>
          <SectionHeader title={section.title} />
          <SectionRenderer section={section} />
        </View>
      ))}
      <AppText variant="caption" muted center>
        {copyright.replace(/\{year\}/g, String(year))}
      </AppText>
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { gap: space.xl },
  hero: { padding: space.xl, gap: space.xs, borderRadius: radius.sheet },
  section: { gap: space.sm },
});
