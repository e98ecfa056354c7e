import * as v from 'valibot';

import { appNotification, type AppNotification } from './notificationTypes';

/** For tests: an unread notification of this minute after noon. */
export function testNotification(id: string, minute = 0, fields: Partial<AppNotification> = {}): AppNotification {
  const created = new Date(Date.UTC(2026, 2, 5, 12, minute)).toISOString();
  return v.parse(appNotification, {
    id,
    category: 'social',
    kind: 'mention',
    title: id,
    body: 'Hi',
    created,
    ...fields,
  });
}
