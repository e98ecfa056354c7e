import { useLayoutEffect, useRef, useState } from 'react';

import type { ApiFailure } from '@/core/api/apiTypes';
import { asFailure } from '@/core/api/failures';
import { selectAuthToken } from '@/core/auth/authSlice';
import { useAppSelector } from '@/store/hooks';

import { loadErrorText, type LoadInputs, type LoadOptions, type LoadState, useLoad } from './useLoad';

export type Page<Row, Cursor> = {
  readonly rows: readonly Row[];
  /** What to ask for next (a page number, a cursor), or null after the last page. */
  readonly next: Cursor | null;
};

export type Paging = {
  readonly hasMore: boolean;
  readonly loadingMore: boolean;
  /** For the end of the list. Does nothing while a next page is loading or there is none. */
  readonly loadMore: () => Promise<void>;
};

export type PagedList<Row> = LoadState &
  Paging & {
    readonly rows: readonly Row[];
    readonly setRows: (update: (rows: readonly Row[]) => readonly Row[]) => void;
  };

type Options<Row, Cursor> = Pick<LoadOptions<unknown>, 'fallback' | 'enabled' | 'retry' | 'onFocus'> & {
  readonly first: Cursor;
  /** New rows push old ones into the next page; a row whose key is already listed is left out. */
  readonly keyOf: (row: Row) => string | undefined;
};

/** The pages so far. `run` identifies the first page that the others continue. */
type HeldPages<Row, Cursor> = Page<Row, Cursor> & { readonly run: symbol };

/** The next page that was last asked for. It belongs to the pages of the same `run`. */
type NextPage = { readonly run: symbol; readonly isLoading: boolean; readonly failure?: ApiFailure };

const NO_ROWS: readonly never[] = [];

/**
 * A list that grows page by page. Refresh, retry and reload bring the first page up to date. If its rows don't
 * lead on to the held ones, the list starts again, and a next page that is on its way is dropped. A failed next page keeps
 * the rows and is asked for again by the next `loadMore` or `retry`.
 *
 *     const wins = usePagedList(
 *       (page, token) => fetchWins(token, window, page).then(({ data }) => ({ rows: data.wins, next: data.has_more ? page + 1 : null })),
 *       [window],
 *       { first: 0, keyOf: (win) => win._id },
 *     );
 */
export function usePagedList<Row, Cursor = number>(
  loadPage: (cursor: Cursor, token: string) => Promise<Page<Row, NoInfer<Cursor>>>,
  inputs: LoadInputs,
  { first, keyOf, ...options }: Options<Row, Cursor>,
): PagedList<Row> {
  const token = useAppSelector(selectAuthToken) ?? '';
  const held = useRef<HeldPages<Row, Cursor>>(undefined);
  const { data, setData, ...list } = useLoad(
    async () => ({ data: continued(await loadPage(first, token), held.current, keyOf) }),
    inputs,
    options,
  );
  useLayoutEffect(() => {
    held.current = data;
  }, [data]);
  const [nextPage, setNextPage] = useState<NextPage | null>(null);
  // The end of a list can be reported twice before it renders again.
  const asked = useRef<{ readonly run: symbol; readonly cursor: Cursor } | null>(null);

  async function loadMore(): Promise<void> {
    if (!data || data.next === null) return;
    const { run, next: cursor } = data;
    if (asked.current?.run === run && asked.current.cursor === cursor) return;
    const mine = { run, cursor };
    asked.current = mine;
    setNextPage({ run, isLoading: true });
    await loadPage(cursor, token).then(
      ({ rows, next }) => {
        if (asked.current !== mine) return;
        setData((held) => (held.run === run ? { run, rows: append(held.rows, rows, keyOf), next } : held));
        setNextPage(null);
      },
      (caught: unknown) => {
        if (asked.current !== mine) return;
        asked.current = null;
        setNextPage({ run, isLoading: false, failure: asFailure(caught) });
      },
    );
  }

  const more = data && nextPage && nextPage.run === data.run ? nextPage : null;
  const failure = list.failure ?? more?.failure ?? null;
  return {
    ...list,
    failure,
    error: failure && loadErrorText(failure, options.fallback),
    retry: list.failure || !more?.failure ? list.retry : loadMore,
    rows: data?.rows ?? NO_ROWS,
    hasMore: data !== undefined && data.next !== null,
    loadingMore: more?.isLoading ?? false,
    loadMore,
    setRows: (update) => setData((held) => ({ ...held, rows: update(held.rows) })),
  };
}

/**
 * The list with a newer first page. Where that page ends at a row of the held list, the rest stays, so that a player who
 * has scrolled far keeps the place; otherwise the list starts again.
 */
function continued<Row, Cursor>(
  page: Page<Row, Cursor>,
  held: HeldPages<Row, Cursor> | undefined,
  keyOf: (row: Row) => string | undefined,
): HeldPages<Row, Cursor> {
  const keys = held?.rows.map(keyOf) ?? [];
  const last = page.rows.at(-1);
  const end = last && keyOf(last) ? keys.indexOf(keyOf(last)) + 1 : 0;
  if (!held || page.next === null || end === 0 || end === keys.length) return { ...page, run: Symbol() };
  return { rows: [...page.rows, ...held.rows.slice(end)], next: held.next, run: held.run };
}

function append<Row>(held: readonly Row[], added: readonly Row[], keyOf: (row: Row) => string | undefined): Row[] {
  const listed = new Set(held.map(keyOf));
  return [...held, ...added.filter((row) => !keyOf(row) || !listed.has(keyOf(row)))];
}
