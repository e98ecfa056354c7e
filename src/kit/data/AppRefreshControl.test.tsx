/*
 * Checks what the Refresh button hands to its callback.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { renderScreen } from '@/kit/testing/renderScreen';

import { AppRefreshControl } from './AppRefreshControl';

test('the button calls onRefresh without its press event, as a pull does', async () => {
  const onRefresh = jest.fn();
  await renderScreen(<AppRefreshControl refreshing={false} onRefresh={onRefresh} />);
  fireEvent.press(screen.getByRole('button', { name: 'Refresh' }), { nativeEvent: {} });
  // One call with an empty argument list: a count of calls alone would not notice a press event
  // passed along.
  expect(onRefresh.mock.calls).toEqual([[]]);
});
