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
  const texts = { title: asParam(title), body: asParam(body), deepLink: asParam(deep_link ?? '') };
  const params = { ...texts, created, category, pass: detailPass() };
  router.push({ pathname: `${NOTIFICATIONS_ROUTE}/detail`, params });
}

/**
 * The router encodes a parameter once but decodes it twice, which would turn "%20" in a text into a blank. Its
 * encoding also throws on half an emoji, as a shortened preview may end with.
 */
function asParam(text: string): string {
  return text.replace(/%/g, '%25').replace(/[\uD800-\uDFFF]/gu, '');
}
