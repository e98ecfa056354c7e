import type { ReactElement, ReactNode, Ref } from 'react';
import { FlatList, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { Button } from '@/kit/controls/Button';
import { space } from '@/kit/theme/tokens';

import { AppRefreshControl } from './AppRefreshControl';
import { LoadFailure } from './LoadFailure';
import { Skeleton } from './Skeleton';
import type { LoadState } from './useLoad';
import type { Paging } from './usePagedList';

/** What `useLoad` and `usePagedList` return fits, and so does a record put together from a slice. */
export type ListState = Pick<LoadState, 'status' | 'error' | 'refreshing'> & {
  readonly refresh: () => unknown;
  readonly retry: () => unknown;
} & Partial<Paging>;

type Props<Row> = {
  readonly state: ListState;
  readonly rows: readonly Row[] | undefined;
  readonly keyOf: (row: Row, index: number) => string;
  readonly renderRow: (row: Row, index: number) => ReactElement | null;
  /** Scrolls with the rows, and shows in every state. */
  readonly header?: ReactNode;
  /** Shows while there is nothing yet; four bars by default. */
  readonly skeleton?: ReactNode;
  /** Shows when the load succeeded with no rows. After a failure it would be a false claim, and Retry stands there. */
  readonly empty?: ReactNode;
  readonly footer?: ReactNode;
  /** The distance between rows. */
  readonly gap?: number;
  readonly contentStyle?: StyleProp<ViewStyle>;
  readonly listRef?: Ref<FlatList<Row>>;
};

/** A virtualised list with its four states (loading, failed, empty, full), pull to refresh and paging. */
export function DataList<Row>({
  state,
  rows,
  keyOf,
  renderRow,
  header,
  skeleton,
  empty,
  footer,
  gap = space.md,
  contentStyle,
  listRef,
}: Props<Row>) {
  const { status, refreshing, hasMore, loadingMore } = state;
  const placeholder = {
    loading: skeleton ?? <Skeleton />,
    failed: <LoadFailure load={state} place="content" />,
    ready: empty,
  }[status];

  return (
    <View style={styles.fill}>
      <FlatList
        ref={listRef}
        data={status === 'loading' ? undefined : rows}
        keyExtractor={keyOf}
        renderItem={({ item, index }) => renderRow(item, index)}
        ListHeaderComponent={header ? <View style={styles.header}>{header}</View> : null}
        ListEmptyComponent={<View>{placeholder}</View>}
        ListFooterComponent={
          <>
            {hasMore && rows?.length ? (
              // The list asks by itself near its end. A spinner that changed its length would ask for a failed page
              // again at once; so that page waits here for the player.
              <Button label="Load more" variant="text" busy={loadingMore} onPress={() => void state.loadMore?.()} />
            ) : null}
            {footer}
          </>
        }
        onEndReached={() => void (hasMore && state.loadMore?.())}
        onEndReachedThreshold={0.5}
        refreshControl={<AppRefreshControl refreshing={refreshing} onRefresh={() => void state.refresh()} />}
        keyboardShouldPersistTaps="handled"
        style={styles.fill}
        contentContainerStyle={[styles.content, { gap }, contentStyle]}
      />
      <LoadFailure load={state} place="beneath" style={styles.banner} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  banner: { marginHorizontal: space.gutter, marginVertical: space.sm },
  header: { gap: space.md },
  content: { paddingHorizontal: space.gutter, paddingTop: space.xs, paddingBottom: space.xl },
});
