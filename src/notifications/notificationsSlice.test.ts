import type { UnknownAction } from '@reduxjs/toolkit';

import { notificationsReducer, notificationsSlice } from './notificationsSlice';
import { testNotification as item } from './testNotification';

const { setNotifications, appendNotifications, receiveNotification, markRead, markAllRead, setUnreadCount } =
  notificationsSlice.actions;

const start = [setUnreadCount(40), setNotifications([item('b', 20), item('c', 30), item('a', 10, { is_read: true })])];
const after = (...actions: UnknownAction[]) =>
  [...start, ...actions].reduce(notificationsReducer, notificationsSlice.getInitialState());

test.each<[string, UnknownAction[], string, number]>([
  ['a first page', [], 'cba', 40],
  ['an older page that overlaps', [appendNotifications([item('a', 10), item('z', 5)])], 'cbaz', 40],
  [
    'a live one, handed over twice',
    [receiveNotification(item('d', 20)), receiveNotification(item('d', 20))],
    'cdba',
    41,
  ],
  ['a held one that turned read', [receiveNotification(item('b', 50, { is_read: true }))], 'cba', 39],
  ['a mark, twice', [markRead({ id: 'b', isRead: true }), markRead({ id: 'b', isRead: true })], 'cba', 39],
  ['a mark taken back', [markRead({ id: 'b', isRead: true }), markRead({ id: 'b', isRead: false })], 'cba', 40],
  ['a mark of an unknown id', [markRead({ id: 'x', isRead: true })], 'cba', 40],
  ['a mark with a total that is behind', [setUnreadCount(-3), markRead({ id: 'b', isRead: true })], 'cba', 0],
  ['all read', [markAllRead()], 'cba', 0],
])('order and total after %s', (_name, actions, order, total) => {
  const { ids, unreadCount } = after(...actions);
  expect([ids.join(''), unreadCount]).toEqual([order, total]);
});

test('an empty older page ends the paging until the next first page, and live rows never move the cursor', () => {
  const end = [appendNotifications([]), receiveNotification(item('old', 1))];
  expect(after(...end)).toMatchObject({ hasMore: false, oldestCreated: item('a', 10).created });
  expect(after(...end, setNotifications([]))).toMatchObject({ hasMore: true, oldestCreated: null, ids: [] });
});
