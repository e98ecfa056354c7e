/*
 * Pages forward through the fallback slides, swaps in a shorter document and reads the row's
 * animated position, with fake timers driving the transitions.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { PaperProvider } from 'react-native-paper';
import { getAnimatedStyle } from 'react-native-reanimated';
import { Provider } from 'react-redux';

import { useAppContent } from '@/account/useAppContent';
import { darkTheme } from '@/kit/theme/themes';
import { makeStore } from '@/store/makeStore';

import { AppWelcomeScreens } from './AppWelcomeScreens';
import { FALLBACK_WELCOME_CONTENT } from './welcomeContent';

jest.mock('@/account/useAppContent');

test('when the loaded document has fewer slides than the current page, its last slide shows', () => {
  jest.useFakeTimers();
  const store = makeStore();
  // Sets the mocked document before building the tree. The store and the component types stay the
  // same between calls, so a rerender keeps the current page.
  const app = (slides: readonly object[]) => {
    jest.mocked(useAppContent).mockReturnValue({ data: { slides } } as never);
    return (
      <Provider store={store}>
        <PaperProvider theme={darkTheme}>
          <AppWelcomeScreens />
        </PaperProvider>
      </Provider>
    );
  };
  // Outlasts the 260 ms page transition. The page state changes only when that has finished, so a
  // second press without this wait would aim at the same page again.
  const settle = () => act(() => jest.advanceTimersByTime(400));
  const { slides } = FALLBACK_WELCOME_CONTENT;

  render(app(slides));
  // Goes from page 0 to page 2, a page that the two-slide document below doesn't have.
  for (const _ of [1, 2]) {
    fireEvent.press(screen.getByRole('button', { name: 'Next' }));
    settle();
  }
  screen.rerender(app(slides.slice(0, 2)));
  settle();
  // Half of the row's width: the second of its two slides.
  const { width, transform } = getAnimatedStyle(screen.getByTestId('slides') as never) as {
    width: number;
    transform: unknown;
  };
  expect(transform).toEqual([{ translateX: -width / 2 }]);
});
