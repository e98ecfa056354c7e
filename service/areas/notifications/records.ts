import type {
  AppNotification,
  NotificationCategory,
  NotificationPrefs,
  NotificationSourceKind,
  PushDeviceRegistration,
} from '../../../src/notifications/notificationTypes';
import type { UpdateOffer, WhatsNewNote } from '../../../src/notifications/updates/releaseTypes';

export type Notification = AppNotification & {
  readonly category: NotificationCategory;
  readonly source_kind: NotificationSourceKind | null;
};

export type PushDevice = PushDeviceRegistration & {
  readonly id: string;
  readonly playerId: string;
  readonly lastSeen: number;
};

/** What the real service would have handed to the push service. */
export type Push = Pick<Notification, 'kind' | 'title' | 'body' | 'deep_link'> & {
  readonly email: string;
  /** The push tokens of the player's registered devices. */
  readonly tokens: readonly string[];
};

export type ReleaseFile = {
  readonly name: string;
  readonly bytes: Buffer;
  /** The digest that the offer names. A damaged file has another. */
  readonly md5: string;
  readonly versionCode: number;
  /** The next download loses its connection after this many bytes. */
  cutAfter?: number;
};

/** What this area keeps, as `service.world.notifications`. */
export type NotificationsRecords = {
  /** By player id, in the order of arrival. */
  readonly inboxes: Map<string, Notification[]>;
  /** By player id; a player who never changed any has the defaults. */
  readonly prefs: Map<string, NotificationPrefs>;
  /** By push token: a phone gets the pushes of whoever registered it last. */
  readonly devices: Map<string, PushDevice>;
  readonly pushes: Push[];
  /** Newest first. */
  readonly notes: WhatsNewNote[];
  /** The release keys that each player has seen, by player id. */
  readonly seenKeys: Map<string, Set<string>>;
  release: { readonly offer: UpdateOffer; readonly file: ReleaseFile | null } | null;
};

export const newNotificationsRecords = (): NotificationsRecords => ({
  inboxes: new Map(),
  prefs: new Map(),
  devices: new Map(),
  pushes: [],
  notes: [],
  seenKeys: new Map(),
  release: null,
});
