/*
 * Switches the overlay on and off through a real store and reads the card's animated opacity under
 * fake timers. A progress bar that is found at opacity 0 means the overlay is mounted but not yet
 * visible.
 */
import { act, render, screen } from '@testing-library/react-native';
import { PaperProvider } from 'react-native-paper';
import { getAnimatedStyle } from 'react-native-reanimated';
import { Provider } from 'react-redux';

import { setShowProcessingOverlay } from '@/core/app/appFormsDataSlice';
import { darkTheme } from '@/kit/theme/themes';
import { makeStore } from '@/store/makeStore';

import { LoadingProvider } from './LoadingProvider';

test('blocks touches at once, fades in after a delay, and disappears at once', () => {
  jest.useFakeTimers();
  const store = makeStore();
  render(
    <Provider store={store}>
      <PaperProvider theme={darkTheme}>
        <LoadingProvider />
      </PaperProvider>
    </Provider>,
  );
  const set = (show: boolean) => act(() => void store.dispatch(setShowProcessingOverlay(show)));
  const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
  const opacity = () => getAnimatedStyle(screen.getByRole('progressbar') as never).opacity;

  set(true);
  wait(100);
  expect(opacity()).toBe(0);
  set(false);
  expect(screen.queryByRole('progressbar')).toBeNull();

  set(true);
  // Just short of the 180 ms delay. The 100 ms of the first showing must not count towards it.
  wait(175);
  expect(opacity()).toBe(0);
  // At 375 ms both the delay and the fade, 340 ms together, are over.
  wait(200);
  expect(opacity()).toBe(1);
});
