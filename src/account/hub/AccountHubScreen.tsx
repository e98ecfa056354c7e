/*
 * Draws the Account tab from the stored user record, which stays on show while its reload runs or
 * after it fails. Two more loads, the levels and the elite state, add to the screen, and a pull to
 * refresh runs all three. `Sections` gathers the session, referral and feature-flag conditions and
 * passes them with the user to `hubSections`, which decides the rows; the components here draw
 * what comes back. Banners for a pending closure or a required team name stand above the profile
 * card.
 */
import { router } from 'expo-router';
import { Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { getMyLevels } from '@/account/accountExtras';
import { DELETE_ACCOUNT_ROUTE, TEAM_NAME_ROUTE } from '@/account/accountRoutes';
import { fetchEliteState } from '@/account/elite/eliteApi';
import { PlayerLevelsCard } from '@/account/PlayerLevelsCard';
import { ReferInviteRow } from '@/account/ReferInviteRow';
import { useReadOnlySession } from '@/account/useReadOnlySession';
import { useProfileRefresh, useUserRecord } from '@/account/useUserRecord';
import type { AuthUser } from '@/core/auth/authSlice';
import { useReferOffers } from '@/core/money/useReferOffers';
import { useFeatureFlags } from '@/core/settings/featureFlags';
import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import type { IconName } from '@/kit/controls/Icon';
import { ListRow } from '@/kit/controls/ListRow';
import { Screen } from '@/kit/controls/Screen';
import { Skeleton } from '@/kit/data/Skeleton';
import { useInPlace } from '@/kit/data/useHold';
import { useLoad } from '@/kit/data/useLoad';
import type { Paint } from '@/kit/theme/paint';
import { space } from '@/kit/theme/tokens';
import { AppAuthLogout } from '@/session/AppAuthLogout';

import { type HubRow, hubSections } from './hubSections';
import { ProfileCard } from './ProfileCard';

/** The Account tab. `header` is the frame's top bar. */
export function AccountHubScreen({ header }: { readonly header?: ReactNode }) {
  // Without a record, the empty object makes both banner conditions false and leaves the cards to
  // their own defaults.
  const user = useUserRecord().user ?? {};
  const profile = useProfileRefresh();
  // These two only add to the screen, so their failures show nowhere.
  const levels = useLoad(getMyLevels, [], { onFocus: true });
  // `useLoad` reads its value from a reply's `data`, and `fetchEliteState` gives the state itself,
  // so the result is wrapped to fit.
  const elite = useLoad(async (token) => ({ data: await fetchEliteState(token) }), [], { onFocus: true });
  // The three reloads start at once and the promise waits for them together. The `refreshing` flag
  // passed to `Screen` comes from the profile alone.
  const refresh = () => Promise.all([profile.refresh(), levels.reload(), elite.reload()]);

  return (
    <Screen
      header={header}
      scroll
      refresh={{ refreshing: profile.refreshing, refresh }}
      // The stored record shows, whatever became of its reload.
      load={{ ...profile, status: 'ready' }}
      skeleton={<Skeleton count={3} height={130} />}
      contentStyle={styles.content}
    >
      <HubBanner
        isDue={user.deletion_status === 'PENDING'}
        icon="alert-circle-outline"
        color="danger"
        title="Your account is scheduled to close"
        body="Tap to keep it. You cannot add money or enter paid tournaments until you do."
        route={DELETE_ACCOUNT_ROUTE}
      />
      <HubBanner
        isDue={user.team_handle_required === true}
        icon="shield-checkmark-outline"
        color="primary"
        title="Set your team name"
        body="You are on the Brevanto team, so players see you as Brevanto_ and a name you choose. Tap to set it."
        route={TEAM_NAME_ROUTE}
      />
      <ProfileCard user={user} isElite={Boolean(elite.data?.elite)} />
      <ReferInviteRow />
      <PlayerLevelsCard load={levels} />
      <Sections user={user} />
      <AppAuthLogout />
    </Screen>
  );
}

function Sections({ user }: { readonly user: AuthUser }) {
  // The hooks sit inside the argument object, which is evaluated on every render in the same
  // order. Moving one behind a condition or an early return would break React's hook order.
  // Further down, section titles and row labels serve as React keys, so titles must differ from
  // each other and labels must differ within their section.
  const sections = hubSections(user, {
    isReadOnly: useReadOnlySession(),
    isReferralOpen: useInPlace(useReferOffers().open),
    moneyOutLocked: useFeatureFlags().moneyOutLocked,
  });
  return (
    <>
      {sections.map(({ title, rows }) => (
        <View key={title} style={styles.section}>
          <AppText variant="overline" muted header>
            {title}
          </AppText>
          <Card padding={0} gap={0}>
            {rows.map((row, index) => (
              <Fragment key={row.label}>
                {index > 0 ? <Divider /> : null}
                <SettingsRow row={row} />
              </Fragment>
            ))}
          </Card>
        </View>
      ))}
    </>
  );
}

function SettingsRow({ row: { icon, label, hint, destructive, onPress } }: { readonly row: HubRow }) {
  // Spreading `null` adds no props, so an ordinary row keeps the colours that `ListRow` gives it.
  const danger = destructive ? ({ iconColor: 'danger', titleColor: 'errorText' } as const) : null;
  return <ListRow icon={icon} title={label} subtitle={hint} subtitleLines={1} onPress={onPress} {...danger} />;
}

/**
 * `color` paints both the card's tint and the icon, and `route` is pushed when the row is tapped.
 */
type BannerProps = {
  readonly isDue: boolean;
  readonly icon: IconName;
  readonly color: Paint;
  readonly title: string;
  readonly body: string;
  readonly route: string;
};

function HubBanner({ isDue, icon, color, title, body, route }: BannerProps) {
  // What `useInPlace` returns decides whether the banner is drawn, not `isDue` itself. The hook is
  // called before the early return, so it runs on every render whether the banner shows or not.
  if (!useInPlace(isDue)) return null;
  return (
    <Card tint={color} padding={0}>
      <ListRow
        icon={icon}
        iconColor={color}
        title={<AppText variant="strong">{title}</AppText>}
        onPress={() => router.push(route)}
      >
        <AppText variant="caption">{body}</AppText>
      </ListRow>
    </Card>
  );
}

const styles = StyleSheet.create({
  content: { gap: space.lg, paddingBottom: 60 },
  section: { gap: space.sm },
});
