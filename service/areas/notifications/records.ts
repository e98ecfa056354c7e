export type Notification = {
  readonly id: string;
  readonly category: 'transactional' | 'social' | 'engagement';
  readonly kind: string;
  readonly title: string;
  readonly body: string;
  readonly payload?: Readonly<Record<string, unknown>>;
  readonly deep_link?: string;
  readonly actor: { readonly avatar_url: string } | null;
  readonly source_kind: 'conversation' | 'tournament_group' | 'user' | 'tournament' | 'wallet' | 'system' | null;
  readonly source_id?: string;
  is_read: boolean;
  read_at: string | null;
  readonly created: string;
};

/** What this area keeps, as `service.world.notifications`. */
export type NotificationsRecords = {
  /** By player id, in the order of arrival. */
  readonly inboxes: Map<string, Notification[]>;
};

export const newNotificationsRecords = (): NotificationsRecords => ({ inboxes: new Map() });
