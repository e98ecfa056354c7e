/*
 * Renders a `DataList` with a chosen state and rows, then checks which of its texts appear and
 * when it asks for more. The rows are plain strings that serve as their own keys.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { FlatList } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { renderScreen } from '@/kit/testing/renderScreen';

import { DataList, type ListState } from './DataList';

/**
 * Fills in an idle, successful state, so a test names only the fields it is about.
 */
function show(state: Partial<ListState>, rows: readonly string[]) {
  return renderScreen(
    <DataList
      state={{ status: 'ready', error: null, refreshing: false, refresh: jest.fn(), retry: jest.fn(), ...state }}
      rows={rows}
      keyOf={(row) => row}
      renderRow={(row) => <AppText>{row}</AppText>}
      skeleton={<AppText>skeleton</AppText>}
      empty={<AppText>empty</AppText>}
    />,
  );
}

// Rows are held back while loading, even when there are some. An error takes the place of the
// content when the load failed, but stands beneath the rows when they are still good. The order of
// the expected texts counts too.
test.each([
  [{ status: 'loading' }, ['row'], ['skeleton']],
  [{ status: 'failed', error: 'banner' }, [], ['banner']],
  [{ status: 'ready' }, [], ['empty']],
  [{ status: 'ready', error: 'banner' }, ['row'], ['row', 'banner']],
] as const)('in the state %j with the rows %j it shows %j', async (state, rows, shown) => {
  await show(state, rows);
  expect(screen.getAllByText(/^(banner|skeleton|empty|row)$/).map(({ props }) => props.children)).toEqual(shown);
});

test.each([true, false])('at its end it asks for the next page only while there is one (%s)', async (hasMore) => {
  const loadMore = jest.fn();
  await show({ hasMore, loadMore }, ['row']);
  // Fires the event by hand, as nothing is really scrolled here.
  fireEvent(screen.UNSAFE_getByType(FlatList), 'endReached');
  expect(loadMore).toHaveBeenCalledTimes(hasMore ? 1 : 0);
});
