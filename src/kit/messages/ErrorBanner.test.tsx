/*
 * Runs `ErrorBanner` against the real rate limit module with a fake clock and a fake app state.
 * `block` reports a limit and `wait` lets seconds pass, so each test reads the button's label and
 * counts the retries.
 */
import { act, render, screen } from '@testing-library/react-native';
import { PaperProvider } from 'react-native-paper';

import { __resetRateLimit, noteRateLimited } from '@/core/api/rateLimits';
import { darkTheme } from '@/kit/theme/themes';

import { ErrorBanner } from './ErrorBanner';

jest.mock('@/platform/appState', () => jest.requireActual('@/kit/testing/fakeAppState'));

/**
 * Has to contain words the banner recognises as a rate limit, here "slow down".
 */
const LIMITED = 'Please slow down.';

function show(error: string, onRetry: () => void) {
  render(
    <PaperProvider theme={darkTheme}>
      <ErrorBanner error={error} onRetry={onRetry} />
    </PaperProvider>,
  );
}

const block = (seconds: number) => act(() => void noteRateLimited({ retry_after_seconds: seconds }));
const wait = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * 1000));

beforeEach(() => {
  jest.useFakeTimers({ now: 1_000_000 });
  // The limit is kept outside the component and would otherwise carry over into the next test.
  __resetRateLimit();
});

test('counts down a rate limit and retries once', () => {
  const retry = jest.fn();
  show(LIMITED, retry);
  expect(screen.getByText('Retry')).toBeTruthy();

  block(95);
  expect(screen.getByText('Retrying in 1:35')).toBeTruthy();
  wait(94);
  expect(screen.getByText('Retrying in 0:01')).toBeTruthy();
  expect(retry).not.toHaveBeenCalled();

  // Now 124 seconds in, well past the 95, and still only one retry.
  wait(30);
  expect(retry).toHaveBeenCalledTimes(1);
  expect(screen.getByText(LIMITED)).toBeTruthy();

  // A new block has a new end, which starts a second countdown for the same error.
  block(5);
  wait(6);
  expect(retry).toHaveBeenCalledTimes(2);
});

test('does not retry automatically after a twenty-minute block', () => {
  const retry = jest.fn();
  show(LIMITED, retry);
  // 1,200,000 ms is above the banner's limit of 960,000 ms for retrying by itself.
  block(1200);
  expect(screen.getByText('Retrying in 20 min')).toBeTruthy();
  wait(1201);
  expect(retry).not.toHaveBeenCalled();
  expect(screen.getByText('Retry')).toBeTruthy();
});

test('an error that is not about rate limiting shows no countdown', () => {
  show('The list is gone.', jest.fn());
  block(30);
  expect(screen.getByText('Retry')).toBeTruthy();
});
