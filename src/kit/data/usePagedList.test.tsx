import { deferred } from '@/core/testing/deferred';
import { renderScreenHook } from '@/kit/testing/renderScreen';

import { type Page, usePagedList } from './usePagedList';

async function show() {
  const asked: ({ page: number } & ReturnType<typeof deferred<Page<string, number>>>)[] = [];
  function loadPage(page: number) {
    const answer = deferred<Page<string, number>>();
    asked.push({ page, ...answer });
    return answer.promise;
  }
  const app = await renderScreenHook(() => usePagedList(loadPage, [], { first: 1, keyOf: (row) => row }));
  const answer = (index: number, rows: string[], next: number | null) =>
    app.after(() => asked[index]?.resolve({ rows, next }));
  await answer(0, ['a', 'b'], 2);
  return { ...app, asked, answer };
}

test('each page is asked for once, again after a failure, and adds only new rows', async () => {
  const { result, after, asked, answer } = await show();
  await after(() => [result.current.loadMore(), result.current.loadMore()]);
  expect(result.current.loadingMore).toBe(true);
  await after(() => asked[1]?.reject({ message: 'Later.' }));
  expect(result.current).toMatchObject({ rows: ['a', 'b'], error: 'Later.', loadingMore: false });

  await after(result.current.retry);
  await answer(2, ['b', 'c'], null);
  await after(result.current.loadMore);
  expect(result.current).toMatchObject({ rows: ['a', 'b', 'c'], error: null, hasMore: false });
  expect(asked.map(({ page }) => page)).toEqual([1, 2, 2]);
});

test('a reload keeps the pages that follow; rows that lead nowhere start the list again and drop its next page', async () => {
  const { result, after, answer } = await show();
  await after(result.current.loadMore);
  await answer(1, ['c', 'd'], 3);
  await after(result.current.reload);
  await answer(2, ['new', 'a'], 2);
  expect(result.current.rows).toEqual(['new', 'a', 'b', 'c', 'd']);

  await after(result.current.loadMore);
  await after(result.current.refresh);
  await answer(4, ['x', 'y'], 2);
  expect(result.current.loadingMore).toBe(false);
  await answer(3, ['e'], null);
  expect(result.current).toMatchObject({ rows: ['x', 'y'], hasMore: true });
});
