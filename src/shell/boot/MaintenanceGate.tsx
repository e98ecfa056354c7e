/*
 * Chooses between a full-screen notice, the children under a banner, and the children alone,
 * according to the maintenance flags. Active maintenance is tested first, so it wins over a
 * planned one. The notice and the banner take their colours from the app theme, so the gate must
 * be rendered where that theme hook works.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useFeatureFlags } from '@/core/settings/featureFlags';
import { formatMoment } from '@/core/time/dateTexts';
import { AppText } from '@/kit/controls/AppText';
import { useAppTheme } from '@/kit/theme/useAppTheme';

/** Replaces all screens with a notice during maintenance, and shows a banner when maintenance is planned. */
export function MaintenanceGate({ children }: { readonly children: ReactNode }) {
  const { maintenance } = useFeatureFlags();
  // The children are left out of the tree here, not just covered. Screens that were open unmount
  // and lose their local state, and they mount anew when the flag clears.
  if (maintenance.active) return <MaintenanceScreen message={maintenance.message} />;
  // The banner needs both the flag and a start time. Without them `null` still holds the first
  // place in the fragment, so the children keep their position and don't remount when the banner
  // comes or goes.
  return (
    <>
      {maintenance.scheduled && maintenance.starts_at ? <ScheduledBanner at={maintenance.starts_at} /> : null}
      {children}
    </>
  );
}

function ScheduledBanner({ at }: { readonly at: string }) {
  const { colors } = useAppTheme();
  const when = formatMoment(at, { dateStyle: 'medium', timeStyle: 'short' });
  // Without a formatted time the sentence would have a gap, so the whole banner is dropped.
  if (!when) return null;
  return (
    <View style={[styles.bar, { backgroundColor: colors.cardSurface, borderBottomColor: colors.overlayWhite }]}>
      <MaterialCommunityIcons aria-hidden name="wrench-clock" size={16} color={colors.primary} />
      <AppText numberOfLines={2} family="poppins" weight="medium" size={12.5} style={styles.barText}>
        {`Planned maintenance at ${when}. Please finish anything in progress before then.`}
      </AppText>
    </View>
  );
}

/**
 * A message of spaces only counts as empty: '  ' is trimmed to '' and the built-in text appears
 * instead.
 */
function MaintenanceScreen({ message }: { readonly message: string }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.screen, { backgroundColor: colors.background }]}>
      <MaterialCommunityIcons aria-hidden name="wrench-clock" size={56} color={colors.primary} />
      <AppText header family="poppins" weight="bold" size={22} center>
        We will be right back
      </AppText>
      <AppText family="poppins" weight="medium" size={15} center style={styles.body}>
        {message.trim() || 'Brevanto is briefly unavailable while we carry out maintenance. Please check back shortly.'}
      </AppText>
      <AppText family="poppins" size={12.5} center muted style={styles.hint}>
        This screen clears itself as soon as we are done — no need to reinstall or sign in again.
      </AppText>
    </View>
  );
}

/**
 * The bar ignores touches, since it is only a notice. Its text may shrink, so a long sentence
 * wraps beside the icon instead of pushing past the edge.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, width: '100%', alignItems: 'center', justifyContent: 'center', gap: 14, padding: 32 },
  body: { maxWidth: 420 },
  hint: { maxWidth: 420 },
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
  barText: { flexShrink: 1 },
});
