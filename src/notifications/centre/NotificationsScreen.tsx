/*
 * Puts the notification list together with its filters and actions. The chosen tab and the unread
 * toggle are local state and become the filter for `useNotifications`, which gives back the rows,
 * the unread count, the paging and the actions. Its loading and error values are folded into the
 * one state that `DataList` draws from. The rows report reads back through `markRead`.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { ChipRow } from '@/kit/controls/ChipRow';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { Screen } from '@/kit/controls/Screen';
import { useHierarchicalBack } from '@/kit/controls/useHierarchicalBack';
import { DataList, type ListState } from '@/kit/data/DataList';
import { EmptyState } from '@/kit/data/EmptyState';
import { space } from '@/kit/theme/tokens';
import { NOTIFICATION_SETTINGS_ROUTE } from '@/notifications/notificationRoutes';

import { NotificationRow, NotificationRowsSkeleton } from './NotificationRow';
import { useNotifications } from './useNotifications';

/**
 * The keys other than `all` are passed on as categories, so they have to match the notifications'
 * own; the labels are free to differ. `as const` keeps the keys as literal types, from which the
 * tab state takes its type.
 */
const NOTIFICATION_TABS = [
  { key: 'all', label: 'All' },
  { key: 'social', label: 'Social' },
  { key: 'transactional', label: 'Wallet' },
  { key: 'engagement', label: 'Updates' },
] as const;

export function NotificationsScreen() {
  const back = useHierarchicalBack('/');
  const [tab, setTab] = useState<(typeof NOTIFICATION_TABS)[number]['key']>('all');
  const [unreadOnly, setUnreadOnly] = useState(false);
  // The `all` tab stands for no category at all. The unread filter combines with whichever tab is
  // chosen.
  const { items, unreadCount, loading, loadError, markRead, markAllRead, refresh, loadMore, hasMore, loadingMore } =
    useNotifications({ category: tab === 'all' ? undefined : tab, unreadOnly });

  const hasRows = items.length > 0;
  // Rows that are held win over everything: with 20 rows and a load running, the status is `ready`
  // and `refreshing` is true, so the list stays in view. Without rows the same load gives
  // `loading` and no refresh sign. Loading is checked before the error, so a retry after a failure
  // shows the skeleton and not the old error. No rows, no load and no error is `ready` too, which
  // leaves `DataList` with an empty list.
  const state: ListState = {
    status: hasRows ? 'ready' : loading ? 'loading' : loadError ? 'failed' : 'ready',
    error: loading ? null : loadError,
    refreshing: loading && hasRows,
    refresh,
    retry: refresh,
    loadMore,
    hasMore,
    loadingMore,
  };

  // "Mark all read" depends on the hook's `unreadCount` and not on the rows in view. The unread
  // toggle shows its state by icon, colour and fill, and passes `selected` as well, since its
  // label stays the same either way.
  return (
    <Screen
      header={
        // With a large font the buttons take a row of their own.
        <Row wrap gap={space.xs} style={styles.header}>
          <IconButton icon="chevron-back" label="Back" size={40} filled onPress={back} />
          <AppText variant="heading" header style={styles.title}>
            Notifications
          </AppText>
          <Row gap={space.xs} style={styles.buttons}>
            <Button
              label="Mark all read"
              icon="checkmark-done"
              variant="text"
              size="small"
              disabled={unreadCount === 0}
              onPress={markAllRead}
              style={styles.readAll}
            />
            <IconButton
              icon="settings-outline"
              label="Notification settings"
              size={40}
              filled
              onPress={() => router.push(NOTIFICATION_SETTINGS_ROUTE)}
            />
          </Row>
        </Row>
      }
      toolbar={
        <Row gap={space.xs} style={styles.filters}>
          <View style={styles.tabs}>
            <ChipRow tabs layout="scroll" label="Category" options={NOTIFICATION_TABS} value={tab} onChange={setTab} />
          </View>
          <IconButton
            icon={unreadOnly ? 'mail-unread' : 'mail-unread-outline'}
            label="Toggle unread only"
            size={40}
            color={unreadOnly ? 'accent' : 'mutedText'}
            filled={unreadOnly}
            selected={unreadOnly}
            onPress={() => setUnreadOnly(!unreadOnly)}
          />
        </Row>
      }
    >
      <DataList
        state={state}
        rows={items}
        keyOf={(item) => item.id}
        renderRow={(item) => <NotificationRow notification={item} onRead={markRead} />}
        gap={space.xs}
        skeleton={<NotificationRowsSkeleton />}
        empty={
          <EmptyState
            icon="notifications-outline"
            title="You're all caught up"
            text="New activity from your wallet, conversations and tournaments will show up here."
          />
        }
      />
    </Screen>
  );
}

/**
 * The automatic left margin pushes the buttons to the right end, also when they have wrapped onto
 * their own row. In `tabs` the negative margin and the padding are equal, so the chips start in
 * line with the gutter but can scroll through it.
 */
const styles = StyleSheet.create({
  header: { paddingVertical: 10, paddingHorizontal: space.gutter },
  title: { marginLeft: space.xs },
  buttons: { marginLeft: 'auto' },
  readAll: { gap: space.xs, paddingHorizontal: space.xs },
  filters: { marginBottom: space.xs },
  // The chips scroll from the screen's left edge and stop at the toggle.
  tabs: { flex: 1, marginLeft: -space.gutter, paddingLeft: space.gutter, overflow: 'hidden' },
});
