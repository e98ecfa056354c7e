import * as v from 'valibot';

import {
  finiteNumber,
  idText,
  lenient,
  numberOrZero,
  optionalId,
  optionalText,
  requiredText,
  rowsOf,
  textOrEmpty,
} from '@/core/api/schemas';

export type NotificationCategory = (typeof NOTIFICATION_CATEGORIES)[number];
export const NOTIFICATION_CATEGORIES = ['transactional', 'social', 'engagement'] as const;

export type NotificationSourceKind = (typeof SOURCE_KINDS)[number];
export const SOURCE_KINDS = ['conversation', 'tournament_group', 'user', 'tournament', 'wallet', 'system'] as const;

/** What happened, such as "dm_message". The service may add kinds that this build has never heard of. */
export type NotificationKind = string;

const textOrNull = v.fallback(v.nullable(requiredText), null);

export type AppNotification = v.InferOutput<typeof appNotification>;
export const appNotification = v.object({
  id: v.pipe(idText, requiredText),
  /** A `NotificationCategory`; an unknown one still shows under "All". */
  category: textOrEmpty,
  kind: textOrEmpty,
  title: textOrEmpty,
  body: textOrEmpty,
  deep_link: lenient(v.string()),
  actor: v.fallback(v.nullable(v.object({ avatar_url: optionalText })), null),
  source_kind: textOrNull,
  source_id: optionalId,
  /** How many like notifications this record stands for. */
  bundle_count: lenient(finiteNumber),
  is_read: v.fallback(v.boolean(), false),
  /** ISO-8601 text of one form, so it sorts by time as text. */
  created: textOrEmpty,
});

/** An entry that is neither true nor false is left out: the defaults of the two maps differ. */
const switches = v.pipe(
  v.fallback(v.record(v.string(), v.unknown()), {}),
  v.transform((entries) => Object.fromEntries(Object.entries(entries).filter(isSwitch))),
);

export type NotificationPrefs = v.InferOutput<typeof notificationPrefs>;
export const notificationPrefs = v.object({
  push_enabled: v.fallback(v.boolean(), false),
  /** A category is on unless its entry is false. */
  category_enabled: switches,
  /** A kind is off when its entry is true. */
  kind_disabled: switches,
  email_marketing_enabled: v.fallback(v.boolean(), true),
  quiet_hours_enabled: v.fallback(v.boolean(), false),
  /** Minutes after midnight. An end at or before the start runs past midnight. */
  quiet_hours_start_minute: numberOrZero,
  quiet_hours_end_minute: numberOrZero,
  quiet_hours_timezone: textOrEmpty,
  /** Each is a source's kind, a colon and its id. */
  muted_sources: v.fallback(rowsOf(v.string()), []),
});

export type NotificationSource = { readonly source_kind: string; readonly source_id: string };

export const sourceKey = ({ source_kind, source_id }: NotificationSource) => `${source_kind}:${source_id}`;

/** The reverse of `sourceKey`. An id may hold colons of its own. */
export function sourceOfKey(key: string): NotificationSource {
  const [source_kind = '', ...id] = key.split(':');
  return { source_kind, source_id: id.join(':') };
}

function isSwitch(entry: [name: string, value: unknown]): entry is [string, boolean] {
  return typeof entry[1] === 'boolean';
}

export type PushDeviceRegistration = {
  readonly token: string;
  readonly platform: 'android';
  readonly device_id?: string;
  readonly device_label?: string;
  readonly app_version?: string;
  readonly capabilities: readonly string[];
};
