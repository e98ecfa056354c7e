import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { appFonts } from '@/core/text/appFonts';
import { AppTitleHeader } from '@/shell/kit/AppTitleHeader';
import { useAppTheme } from '@/shell/kit/useAppTheme';

type Props = {
  readonly title: string;
  /** Where the way back should not show: another header, or null for none. */
  readonly header?: ReactNode;
};

/** Stands in for a screen that is not built yet. */
export function ComingSoon({ title, header }: Props) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      {header === undefined ? <AppTitleHeader title={title} useBackButton headerStyle={styles.header} /> : header}
      <View style={styles.centre}>
        {header !== undefined && (
          <Text accessibilityRole="header" style={[styles.title, { color: colors.onBackground }]}>
            {title}
          </Text>
        )}
        <Text style={[styles.text, { color: colors.mutedText }]}>Coming soon</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignSelf: 'stretch' },
  header: { paddingHorizontal: 12 },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24, gap: 8 },
  title: { fontFamily: appFonts.lexend.bold, fontSize: 24, textAlign: 'center' },
  text: { fontFamily: appFonts.lexend.regular, fontSize: 15, textAlign: 'center' },
});
