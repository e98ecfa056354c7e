import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { useFeatureFlags } from '@/core/settings/featureFlags';
import { appFonts } from '@/kit/theme/appFonts';
import { useAppTheme } from '@/kit/theme/useAppTheme';

/** While the service is down nothing of the app stays mounted; it starts afresh when the service is back. */
export function MaintenanceGate({ children }: { readonly children: ReactNode }) {
  const { maintenance } = useFeatureFlags();
  if (maintenance.active) return <MaintenanceScreen message={maintenance.message} />;
  return (
    <>
      {maintenance.scheduled && maintenance.starts_at ? <ScheduledBanner at={maintenance.starts_at} /> : null}
      {children}
    </>
  );
}

function ScheduledBanner({ at }: { readonly at: string }) {
  const { colors } = useAppTheme();
  const start = new Date(at);
  if (Number.isNaN(start.getTime())) return null;
  const when = start.toLocaleString(undefined, { dateStyle: 'medium', timeStyle: 'short' });
  return (
    <View style={[styles.bar, { backgroundColor: colors.cardSurface, borderBottomColor: colors.overlayWhite }]}>
      <MaterialCommunityIcons name="wrench-clock" size={16} color={colors.primary} />
      <Text numberOfLines={2} style={[styles.barText, { color: colors.onBackground }]}>
        {`Planned maintenance at ${when}. Please finish anything in progress before then.`}
      </Text>
    </View>
  );
}

function MaintenanceScreen({ message }: { readonly message: string }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.screen, { backgroundColor: colors.background }]}>
      <MaterialCommunityIcons name="wrench-clock" size={56} color={colors.primary} />
      <Text accessibilityRole="header" style={[styles.heading, { color: colors.onBackground }]}>
        We will be right back
      </Text>
      <Text style={[styles.body, { color: colors.onBackground }]}>
        {message.trim() || 'Brevanto is briefly unavailable while we carry out maintenance. Please check back shortly.'}
      </Text>
      <Text style={[styles.hint, { color: colors.mutedText }]}>
        This screen clears itself as soon as we are done — no need to reinstall or sign in again.
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, width: '100%', alignItems: 'center', justifyContent: 'center', gap: 14, padding: 32 },
  heading: { fontFamily: appFonts.poppins.bold, fontSize: 22, textAlign: 'center' },
  body: { maxWidth: 420, fontFamily: appFonts.poppins.medium, fontSize: 15, lineHeight: 22, textAlign: 'center' },
  hint: { maxWidth: 420, fontFamily: appFonts.poppins.regular, fontSize: 12.5, lineHeight: 19, textAlign: 'center' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    width: '100%',
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderBottomWidth: StyleSheet.hairlineWidth,
    pointerEvents: 'none',
  },
  barText: { flexShrink: 1, fontFamily: appFonts.poppins.medium, fontSize: 12.5, lineHeight: 17 },
});
