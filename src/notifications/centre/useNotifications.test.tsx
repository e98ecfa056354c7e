/*
 * Runs the notification list hook against a fake service, mostly to see what is left when answers
 * arrive late, are refused or get lost. A test replaces an entry of `service.routes` to change
 * what the next request gets, and holds an answer back with `deferred` until something else has
 * happened. Live rows and lost connections come in through `receive`. The tests then compare the
 * rows, their read marks and the total with what the service would say by then. The order of the
 * steps is the point of a test: a route has to be set before the call that asks for it.
 */
import { useState } from 'react';

import { deferred } from '@/core/testing/deferred';
import { type FakeRoutes, loseAnswer, refusal } from '@/core/testing/fakeService';
import { renderScreen, renderScreenHook } from '@/kit/testing/renderScreen';
import { useLiveNotifications } from '@/notifications/live/useLiveNotifications';
import { testNotification as item } from '@/notifications/testNotification';

import { useNotifications, type NotificationFilter } from './useNotifications';

const LIST = 'GET /v1/notifications';
const COUNT = 'GET /v1/notifications/unread-count';
/**
 * The second argument of `item` is a minute, so a higher number is a newer row. Rows are listed
 * newest first, as the hook takes the first id for the newest and asks for older pages from the
 * oldest.
 */
const page = (...notifications: object[]) => ({ notifications });

/**
 * Opens the list with the rows b and a and a total of 7. The routes passed in are spread last, so
 * a test can add its own or replace these two.
 */
async function openList(routes: FakeRoutes = {}) {
  const app = await renderScreenHook(
    () => {
      // The filter is state inside the rendered hook, so `setFilter` changes it without a new
      // mount, and the hook has to drop the old list itself.
      const [filter, setFilter] = useState<NotificationFilter>({});
      // As the banner does, which is always there.
      useLiveNotifications();
      return { ...useNotifications(filter), setFilter };
    },
    { routes: { [LIST]: page(item('b', 20), item('a', 10)), [COUNT]: { unread_count: 7 }, ...routes } },
  );
  return {
    ...app,
    // Joins the ids in the order shown and adds the total, so the opening state reads ['ba', 7].
    shown: () => [app.result.current.items.map(({ id }) => id).join(''), app.result.current.unreadCount],
  };
}

test('pages of an earlier filter are dropped, and no older page is asked for with its cursor', async () => {
  const { service, result, after, shown } = await openList();
  // Both answers stay open until the last filter has its rows, so they arrive when nobody should
  // take them any more.
  const [older, wallet] = [deferred<object>(), deferred<object>()];
  service.routes[LIST] = ({ query }) => {
    if (query.before) return older.promise;
    return query.category === 'transactional' ? wallet.promise : page(item('s', 30));
  };
  await after(() => result.current.loadMore());
  await after(() => result.current.setFilter({ category: 'transactional' }));
  // The first page for 'transactional' is still loading here, so `loadMore` has to return without
  // a request. That is why the queries below have no entry with both that category and a `before`.
  await after(() => result.current.loadMore());
  await after(() => result.current.setFilter({ category: 'social', unreadOnly: true }));
  await after(() => [older.resolve(page(item('z', 1))), wallet.resolve(page(item('w', 40)))]);

  expect(shown()).toEqual(['s', 7]);
  expect(service.sent(LIST).map(({ query }) => query)).toEqual([
    { limit: '30' },
    { before: item('a', 10).created, limit: '30' },
    { category: 'transactional', limit: '30' },
    { category: 'social', unread: 'true', limit: '30' },
  ]);
});

// Marking shows at once and is corrected only when the service answers, so both refusals have to
// lead back to the rows and the total as they were.
test('a refused mark is taken back, and a refused read-all reloads the list and the total', async () => {
  const refuse = () => Promise.reject(refusal('No.'));
  const { result, after, shown } = await openList({
    'PATCH /v1/notifications/a': refuse,
    'POST /v1/notifications/read-all': refuse,
  });
  // With this filter a row that is marked as read leaves `items`. If the refused mark stood, the
  // list would read 'b' instead of 'ba'.
  await after(() => result.current.setFilter({ unreadOnly: true }));
  await after(() => result.current.markRead('a'));
  expect(shown()).toEqual(['ba', 7]);
  // `markAllRead` keeps no copy of the old marks. After a refusal it loads the first page and the
  // total again, which brings back 'ba' and 7.
  await after(() => result.current.markAllRead());
  expect(shown()).toEqual(['ba', 7]);
});

// To the hook a lost answer looks like a refusal, so it takes the mark back first. The reload and
// the new total then show that the service did save it: row a is read and the total is 6.
test('a mark whose answer was lost stands in the list and in the total', async () => {
  const { service, result, after, shown } = await openList();
  loseAnswer(service.routes, 'PATCH /v1/notifications/a', {
    [LIST]: page(item('b', 20), item('a', 10, { is_read: true })),
    [COUNT]: { unread_count: 6 },
  });
  await after(() => result.current.markRead('a'));
  expect([result.current.items[1]?.is_read, ...shown()]).toEqual([true, 'ba', 6]);
});

// In `list` a row in brackets is read. So 'c(b)(a)(z)' means that only c, which came live after
// the marking, is unread.
test.each([
  { load: 'refresh', stale: page(item('b', 20), item('a', 10)), list: 'c(b)(a)' },
  { load: 'loadMore', stale: page(item('z', 1)), list: 'c(b)(a)(z)' },
] as const)('marks and live rows during a $load stand when its older answer arrives', async ({ load, stale, list }) => {
  const { service, result, after, receive } = await openList({ 'POST /v1/notifications/read-all': {} });
  const late = deferred<object>();
  // The load is sent now but answered last, with rows that know nothing of the marks or of c.
  service.routes[LIST] = () => late.promise;
  await after(() => result.current[load]());
  const [a, b, z] = [item('a', 10), item('b', 20), item('z', 1)].map((row) => ({ ...row, is_read: true }));
  // What the service would answer from now on. The older page has z as read, while the stale one
  // for `loadMore` brings it unread.
  service.routes[LIST] = ({ query }) =>
    query.before ? { notifications: [z] } : { notifications: [item('c', 30), b, a] };
  await after(() => result.current.markAllRead());
  await receive('user:notification', item('c', 30));
  await after(() => late.resolve(stale));
  expect(result.current.items.map(({ id, is_read }) => (is_read ? `(${id})` : id)).join('')).toBe(list);
});

// The mark is still being saved while the list loads again, so the service keeps answering with
// unread rows. The row has to stay read throughout.
test.each(['markAllRead', 'markRead'] as const)('a list that reloads during %s does not undo it', async (mark) => {
  const { service, result, after, receive, shown } = await openList();
  const saved = deferred<object>();
  // The routes change only once the mark is saved. Until then each reload gets b unread and a
  // total of 7, as from a service that has not handled the mark yet.
  const isSaved = saved.promise.then(() => {
    service.routes[LIST] = page(item('b', 20, { is_read: true }), item('a', 10, { is_read: true }));
    service.routes[COUNT] = { unread_count: 0 };
    return {};
  });
  service.routes['POST /v1/notifications/read-all'] = () => isSaved;
  service.routes['PATCH /v1/notifications/b'] = () => isSaved;
  // `markAllRead` takes no id and ignores the 'b'.
  await after(() => result.current[mark]('b'));
  // Losing and regaining the connection starts a catch-up, and the refresh after it a full reload.
  // Both ask before the mark is saved.
  await receive('disconnect');
  await receive('connect');
  await after(result.current.refresh);
  expect(result.current.items[0]?.is_read).toBe(true);
  await after(() => saved.resolve({}));
  expect([result.current.items[0]?.is_read, result.current.loading, ...shown()]).toEqual([true, false, 'ba', 0]);
});

// Here c and d both arrive while the request is under way. The hook can't tell on which side of
// the marking they fell, so it has to ask the service afterwards.
test('what came before the service marked all as read is read, and what came after it is not', async () => {
  const { service, result, after, receive, shown } = await openList();
  const saved = deferred<object>();
  service.routes['POST /v1/notifications/read-all'] = () => saved.promise;
  await after(result.current.markAllRead);
  for (const [id, minute] of [
    ['c', 30],
    ['d', 40],
  ] as const)
    await receive('user:notification', item(id, minute));
  // The service marked c as well, though it is newer than b, the newest row when the button was
  // pressed. Only d came too late, which leaves a total of 1.
  const [c, b, a] = [item('c', 30), item('b', 20), item('a', 10)].map((row) => ({ ...row, is_read: true }));
  service.routes[LIST] = { notifications: [item('d', 40), c, b, a] };
  service.routes[COUNT] = { unread_count: 1 };
  await after(() => saved.resolve({}));
  expect(result.current.items.filter(({ is_read }) => !is_read).map(({ id }) => id)).toEqual(['d']);
  expect(shown()).toEqual(['dcba', 1]);
});

// The screen that sent the mark is gone when the refusal arrives, and another one shows the list
// without a filter. The old screen's correction must not load its own 'social' list into the
// shared store.
test.each([
  { mark: 'markAllRead', when: 'after' },
  { mark: 'markRead', when: 'before' },
] as const)(
  '$mark, refused $when the list is open anew without its filter, leaves that whole',
  async ({ mark, when }) => {
    const [refused, late] = [deferred<object>(), deferred<object>()];
    let inbox: ReturnType<typeof useNotifications> | undefined;
    let setFilter: (filter: NotificationFilter) => void = () => undefined;
    // The key changes with the category, so a new filter unmounts this component and mounts
    // another. `inbox` then holds what the newest one returned.
    function Inbox({ filter }: { readonly filter: NotificationFilter }) {
      inbox = useNotifications(filter);
      return null;
    }
    function App() {
      const [filter, set] = useState<NotificationFilter>({ category: 'social' });
      setFilter = set;
      return <Inbox key={filter.category} filter={filter} />;
    }
    const { after } = await renderScreen(<App />, {
      routes: {
        // With the category there is only s, without it there are s and w. Two rows at the end
        // therefore mean that the unfiltered list was left whole.
        [LIST]: ({ query }) => (query.category ? page(item('s', 20)) : late.promise),
        [COUNT]: { unread_count: 2 },
        'POST /v1/notifications/read-all': () => refused.promise,
        'PATCH /v1/notifications/s': () => refused.promise,
      },
    });
    await after(() => inbox?.[mark]('s'));
    await after(() => setFilter({}));
    // In this order the refusal comes while the new first page is still loading. Reversed, it
    // comes when that page is already shown.
    const steps = [() => refused.reject(refusal('No.')), () => late.resolve(page(item('s', 20), item('w', 10)))];
    for (const step of when === 'before' ? steps : steps.reverse()) await after(step);
    expect(inbox?.items).toHaveLength(2);
  },
);

// The refresh is overtaken twice, by a saved mark that outdates its page and by the catch-up on
// return. The spinner still has to end.
test('a return during a refresh, after a row was marked, ends the refresh', async () => {
  const { service, result, after, blur, focus } = await openList({ 'PATCH /v1/notifications/a': {} });
  const late = deferred<object>();
  service.routes[LIST] = () => late.promise;
  await after(result.current.refresh);
  await after(() => result.current.markRead('a'));
  await blur();
  await focus();
  await after(() => late.resolve(page(item('b', 20), item('a', 10, { is_read: true }))));
  expect(result.current.loading).toBe(false);
  // `loadMore` sends nothing while a first page is loading, so a last query with `before` also
  // proves that the list can be continued.
  await after(result.current.loadMore);
  expect(service.sent(LIST).at(-1)?.query).toHaveProperty('before');
});

// The total of 7 was asked for before c came and is answered after it. Taking it would lose c from
// the count, so 8 has to stand.
test('a total that was on its way while a live notification came does not take it off the badge', async () => {
  const { service, result, after, receive, shown } = await openList();
  const stale = deferred<object>();
  service.routes[COUNT] = () => stale.promise;
  await after(() => result.current.refresh());
  service.routes[COUNT] = { unread_count: 8 };
  await receive('user:notification', item('c', 30));
  await after(() => stale.resolve({ unread_count: 7 }));
  expect(shown()).toEqual(['cba', 8]);
});

test.each(['focus', 'connection'])(
  'what came without the %s shows on its return, and the older pages stay',
  async (lost) => {
    const { service, result, after, receive, blur, focus, shown } = await openList();
    // Loads z as an older page first, so that the list is 'baz' when the focus or the connection
    // goes.
    service.routes[LIST] = page(item('z', 1));
    await after(() => result.current.loadMore());
    await (lost === 'focus' ? blur() : receive('disconnect'));
    // This page shares b and a with the held rows, so it joins on to them: c goes on top, b takes
    // its new mark and z stays.
    service.routes[LIST] = page(item('c', 30), item('b', 20, { is_read: true }), item('a', 10));
    await (lost === 'focus' ? focus() : receive('connect'));
    expect(shown()).toEqual(['cbaz', 7]);
    expect(result.current.items[1]?.is_read).toBe(true);

    // Neither e nor d is in the held list, so there may be rows missing between them and c. The
    // old rows go, and the list starts again as 'ed'.
    service.routes[LIST] = page(item('e', 50), item('d', 40));
    await receive('disconnect');
    await receive('connect');
    expect(shown()).toEqual(['ed', 7]);
  },
);

// `loadMore` waits for the catch-up that is under way. If it took its place, c would be missing
// and the list would read 'baz'.
test('an older page that is asked for during the catch-up costs no news', async () => {
  const { service, result, after, receive, shown } = await openList();
  const news = deferred<object>();
  service.routes[LIST] = ({ query }) => (query.before ? page(item('z', 1)) : news.promise);
  await receive('disconnect');
  await receive('connect');
  await after(() => void result.current.loadMore());
  await after(() => news.resolve(page(item('c', 30), item('b', 20), item('a', 10))));
  expect(shown()).toEqual(['cbaz', 7]);
});

// A refresh that fails leaves the rows and the query they belong to as they were, so `loadMore`
// can still add z below a. The error stays set beside them.
test('a failed refresh keeps the rows, and they can still be continued', async () => {
  const { service, result, after, shown } = await openList();
  service.routes[LIST] = ({ query }) => (query.before ? page(item('z', 1)) : Promise.reject(refusal('Not now.')));
  await after(() => result.current.refresh());
  await after(() => result.current.loadMore());
  expect([result.current.loadError, ...shown()]).toEqual(['Not now.', 'baz', 7]);
});
