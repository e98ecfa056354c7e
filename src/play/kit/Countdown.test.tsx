/*
 * Checks the text of each countdown format for fixed numbers of seconds, then drives a countdown
 * inside the HUD with a clock that the test sets by hand. The second test is one sequence: each
 * step starts from the time and the freeze that the step before it left, so the order matters.
 */
import { act, render, screen } from '@testing-library/react-native';
import { PaperProvider } from 'react-native-paper';

import { setClock } from '@/core/device/clock';
import { darkTheme } from '@/kit/theme/themes';

import { ArcadeHUD } from './ArcadeHUD';
import { countdownText } from './countdownText';

// The countdown runs only on a focused screen, and no navigator is mounted here to report focus.
jest.mock('expo-router', () => ({ useIsFocused: () => true }));

test('each variant has its own time format', () => {
  const texts = ([90_000, 3725, 65] as const).map((seconds) => countdownText(seconds, 'attempt'));
  expect(texts).toEqual(['25:00:00', '1:02:05', '01:05']);
  expect([93_900, 18_000, 59].map((seconds) => countdownText(seconds, 'lobby'))).toEqual([
    '1d 02:05',
    '05:00:00',
    '00:59',
  ]);
  expect([183_600, 7260, 90, 59].map((seconds) => countdownText(seconds, 'inline'))).toEqual([
    '2d 3h',
    '2h 1m',
    '1m',
    '59s',
  ]);
});

test("the HUD's clock counts down, ticks in the last seconds, freezes while paused and reports its end once", () => {
  const heard: (number | string)[] = [];
  const bar = (attemptFrozenMs: number | null) => (
    <PaperProvider theme={darkTheme}>
      <ArcadeHUD
        attemptDeadline={new Date(12_000)}
        attemptFrozenMs={attemptFrozenMs}
        attemptNumber={2}
        attemptsTotal={3}
        onAttemptCriticalTick={(seconds) => heard.push(seconds)}
        onAttemptElapsed={() => heard.push('over')}
        score={0}
      />
    </PaperProvider>
  );
  const at = (ms: number) => act(() => setClock(ms));
  setClock(1000);
  const { rerender } = render(bar(null));
  expect(screen.getByText('00:11')).toBeTruthy();
  expect(screen.getByText('try 2/3')).toBeTruthy();
  at(2000);
  // The same time again still leaves 10 seconds, which must not tick twice.
  at(2000);
  rerender(bar(65_000));
  // This is past the deadline, but a frozen clock neither ticks nor ends.
  at(13_000);
  expect(screen.getByLabelText('Timer paused at 01:05')).toBeTruthy();
  expect(heard).toEqual([10]);
  // One second is left again before the freeze is lifted, so the next report is 1.
  at(11_000);
  rerender(bar(null));
  at(12_000);
  at(13_000);
  expect(screen.getByText('00:00')).toBeTruthy();
  expect(heard).toEqual([10, 1, 'over']);
  setClock(null);
});
