import * as v from 'valibot';

import { callApi } from '@/core/api/callApi';
import { idText, lenient, optionalFlag, optionalNumber, optionalText, rowsOf } from '@/core/api/schemas';

import {
  appNotification,
  notificationPrefs,
  type NotificationCategory,
  type NotificationPrefs,
  type NotificationSource,
  type PushDeviceRegistration,
} from './notificationTypes';

export type NotificationQuery = {
  readonly category?: NotificationCategory;
  readonly unread?: boolean;
  /** The `created` of the oldest notification held. */
  readonly before?: string;
  readonly limit?: number;
};

const prefsAnswer = v.object({ prefs: v.nullish(notificationPrefs, null) });
const MUTE_FAILED = "Couldn't update mute settings.";

export function fetchNotifications(token: string, { category, unread, before, limit }: NotificationQuery = {}) {
  return callApi('GET', '/v1/notifications', {
    token,
    query: { category, unread, before, limit: limit || undefined },
    schema: v.object({ notifications: v.nullish(rowsOf(appNotification), []) }),
    fallback: "Couldn't load your notifications. Try again in a moment.",
  });
}

export function fetchUnreadCount(token: string) {
  return callApi('GET', '/v1/notifications/unread-count', {
    token,
    schema: v.object({ unread_count: optionalNumber }),
    fallback: "Couldn't refresh your unread count.",
  });
}

export function markNotificationRead(id: string, token: string, is_read = true) {
  return callApi('PATCH', ['/v1/notifications', id], {
    token,
    body: { is_read },
    fallback: "Couldn't update notification.",
  });
}

export function markAllNotificationsRead(token: string) {
  return callApi('POST', '/v1/notifications/read-all', { token, fallback: "Couldn't mark all read." });
}

export function fetchNotificationPrefs(token: string) {
  return callApi('GET', '/v1/notifications/prefs', {
    token,
    schema: prefsAnswer,
    fallback: "Couldn't load notification preferences.",
  });
}

/** A map among the changes replaces the service's map whole. */
export function updateNotificationPrefs(changes: Partial<NotificationPrefs>, token: string) {
  return callApi('PATCH', '/v1/notifications/prefs', {
    token,
    body: changes,
    schema: prefsAnswer,
    fallback: "Couldn't save your preferences.",
  });
}

export function muteSource(body: NotificationSource, token: string) {
  return callApi('POST', '/v1/notifications/prefs/mute', { token, body, schema: prefsAnswer, fallback: MUTE_FAILED });
}

export function unmuteSource(body: NotificationSource, token: string) {
  return callApi('POST', '/v1/notifications/prefs/unmute', { token, body, schema: prefsAnswer, fallback: MUTE_FAILED });
}

export function registerDeviceToken(registration: PushDeviceRegistration, token: string) {
  return callApi('POST', '/v1/notifications/devices', {
    token,
    body: registration,
    schema: v.object({ device: lenient(v.object({ id: idText })) }),
    fallback: "Couldn't register this device for push.",
  });
}

/** `id` is the `device.id` that the registration answered, not the app's own device id. */
export function revokeDeviceToken(id: string, token: string) {
  return callApi('DELETE', ['/v1/notifications/devices', id], { token, fallback: "Couldn't revoke this device." });
}

export function sendSelfTestPush(token: string) {
  return callApi('POST', '/v1/notifications/test', {
    token,
    schema: v.object({ ok: optionalFlag, message: optionalText }),
    fallback: "Couldn't send a test notification.",
  });
}

/** @public */
export function getWebPushConfig(token: string) {
  return callApi('GET', '/v1/notifications/web-push/config', {
    token,
    fallback: "Couldn't check notification support.",
  });
}
