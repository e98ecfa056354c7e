/*
 * Renders a child that throws at first and later renders text, and checks the fallback screen, the
 * report and the way back through the button. One mutable flag drives both halves of the test: the
 * child reads it on each render.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { crashReporter } from '@/platform/crashReporter';

import { ErrorBoundary } from './ErrorBoundary';

test('a render error is reported, and "Try again" renders the children again', () => {
  // React logs a caught render error through `console.error`, which would clutter the test output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  // The reporter throws too, so the test also proves that a failed report leaves the fallback
  // screen in place.
  const report = jest.spyOn(crashReporter, 'recordCustomEvent').mockImplementation(() => {
    throw new Error('The reporter is missing.');
  });
  let isBroken = true;
  function Screen() {
    // The empty stack takes the boundary to its 'No stack' text, which the report is checked for
    // below.
    if (isBroken) throw Object.assign(new Error('No board'), { stack: '' });
    return <Text>The board</Text>;
  }

  render(
    <ErrorBoundary>
      <Screen />
    </ErrorBoundary>,
  );
  expect(screen.getByText('Something went wrong')).toBeOnTheScreen();
  expect(report).toHaveBeenCalledTimes(1);
  expect(report).toHaveBeenCalledWith(
    'AppRenderError',
    'Render Error',
    expect.objectContaining({ errorMessage: 'No board', stack: 'No stack' }),
  );

  // The flag must change before the press, because the press renders the child again at once.
  // Otherwise it would throw again and bring the fallback back.
  isBroken = false;
  fireEvent.press(screen.getByRole('button', { name: 'Try again' }));
  expect(screen.getByText('The board')).toBeOnTheScreen();
});
