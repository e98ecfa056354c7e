/*
 * Shows a notification from the route's parameters alone and loads nothing. Since a link can carry
 * the same parameters, they are drawn only if `pass` equals the current `detailPass()`. Otherwise
 * the screen stays blank and goes to the list.
 */
import { router, useFocusEffect, useLocalSearchParams } from 'expo-router';

import { paramText } from '@/core/links/paramText';
import { formatMoment } from '@/core/time/dateTexts';
import { AppText } from '@/kit/controls/AppText';
import { BackHeader } from '@/kit/controls/BackHeader';
import { Button } from '@/kit/controls/Button';
import type { IconName } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Screen } from '@/kit/controls/Screen';
import { NOTIFICATIONS_ROUTE } from '@/notifications/notificationRoutes';
import { canOpenDeepLink, openDeepLink } from '@/notifications/openDeepLink';

import { detailPass } from './detailRoute';

/**
 * A missing category is looked up as `system`. One without an entry here, such as `engagement`,
 * gets the general notification icon.
 */
const ICONS: Readonly<Record<string, IconName>> = {
  social: 'people-outline',
  transactional: 'wallet-outline',
  tournament: 'trophy-outline',
  system: 'information-circle-outline',
};
const TIME = { weekday: 'short', day: 'numeric', month: 'short', hour: '2-digit', minute: '2-digit' } as const;

/** One notification in full. When opened by a link from outside the list, it redirects to the list. */
export function NotificationDetailScreen() {
  const { title, body, created, category, deepLink, pass } = useLocalSearchParams();
  // Has to come before the parameters are used below. The redirect is a component of its own
  // because its hook may not be called behind a condition here.
  if (pass !== detailPass()) return <BackToList />;

  return (
    <Screen
      narrow
      scroll
      header={<BackHeader title="Notification" fallbackHref={NOTIFICATIONS_ROUTE} />}
      footer={
        canOpenDeepLink(deepLink) ? (
          <Button label="Open" iconAfter="arrow-forward" onPress={() => openDeepLink(deepLink)} />
        ) : null
      }
    >
      <IconBadge icon={ICONS[paramText(category) || 'system'] ?? 'notifications-outline'} size={56} />
      <AppText variant="title" header>
        {paramText(title) || 'Notification'}
      </AppText>
      {created ? (
        <AppText variant="label" muted>
          {formatMoment(paramText(created), TIME)}
        </AppText>
      ) : null}
      <AppText size={16} selectable>
        {paramText(body)}
      </AppText>
    </Screen>
  );
}

/**
 * Navigation is a side effect, so it waits for focus instead of running during the render.
 * `dismissTo` returns to a list that is already in the stack rather than putting a second one on
 * top.
 */
function BackToList() {
  useFocusEffect(() => router.dismissTo(NOTIFICATIONS_ROUTE));
  return <Screen />;
}
