import { router } from 'expo-router';

import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { generateUniqueID } from '@/core/text/freshIds';
import { NOTIFICATIONS_ROUTE } from '@/notifications/notificationRoutes';
import type { AppNotification } from '@/notifications/notificationTypes';

let secret: string | undefined;

/**
 * The detail screen draws its route's parameters as a message from Brevanto, and anybody can write a link with
 * parameters. So the list adds this pass, which only this run of the app knows and which ends with the session.
 */
export function detailPass(): string {
  secret ??= generateUniqueID();
  return `${secret}-${sessionEpoch()}`;
}

export function openNotificationDetail({ title, body, created, category, deep_link }: AppNotification): void {
  const params = { title, body, created, category, deepLink: deep_link ?? '', pass: detailPass() };
  router.push({ pathname: `${NOTIFICATIONS_ROUTE}/detail`, params });
}
