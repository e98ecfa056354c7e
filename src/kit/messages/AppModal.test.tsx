/*
 * Tests how sheets share the display with the keyboard, with each other and with the router's
 * screens. The first test feeds keyboard events and a mocked position to a `Backdrop`, the second
 * stacks two `AppModal`s under fake timers, and the third walks through real routes and compares
 * which sheets are visible after each step.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import {
  DeviceEventEmitter,
  Keyboard,
  type MeasureInWindowOnSuccessCallback,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { PaperProvider } from 'react-native-paper';

import { AboveKeyboard } from '@/kit/controls/AboveKeyboard';
import { useGameInFront } from '@/kit/data/useIsInFront';
import { darkTheme } from '@/kit/theme/themes';

import { AppModal, Backdrop } from './AppModal';
import { DOUBLE_TAP_MS } from './DoubleTapShield';

test('a sheet stands above a keyboard that was up before it opened, and sinks when that goes', () => {
  expect(Keyboard.isVisible()).toBe(false);
  // Sent before anything is rendered, so the sheet can't rely on hearing this event itself.
  act(() => DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: { screenY: 380, height: 212 } }));
  render(
    <Backdrop style={undefined}>
      <Text>Sheet</Text>
    </Backdrop>,
    {
      wrapper: ({ children }) => <PaperProvider theme={darkTheme}>{children}</PaperProvider>,
    },
  );
  const frame = () => screen.UNSAFE_getByType(AboveKeyboard).findByType(View);
  const roomBelow = () => StyleSheet.flatten(frame().props.style).paddingBottom;
  // It ends at 640, below a bar that came in between.
  jest
    .mocked(frame().instance.measureInWindow)
    .mockImplementation((tell: MeasureInWindowOnSuccessCallback) => tell(0, 40, 360, 600));
  // The position is mocked only after the first render, so a layout event has to follow for it to
  // count.
  fireEvent(screen.getByText('Sheet'), 'layout');
  // The frame ends at 40 + 600 = 640 and the keyboard starts at 380, which leaves 260 to clear.
  // The keyboard's own height of 212 would be 48 too little.
  expect(roomBelow()).toBe(260);

  act(() => DeviceEventEmitter.emit('keyboardDidHide', null));
  expect(roomBelow()).toBe(0);
});

test("the phone's back button reaches the sheet on top, which is shielded when it opens, as is the next when it closes", () => {
  jest.useFakeTimers();
  const sheet = (label: string, visible = true) => (
    <AppModal visible={visible} label={label} onRequestClose={() => closed.push(label)}>
      <Text>{label}</Text>
    </AppModal>
  );
  // Declared after `sheet`, which is fine because the handler reads it only when it is called.
  const closed: string[] = [];
  // The shield is `aria-hidden`, so the query asks for hidden elements too.
  const isShielded = (label: string) =>
    within(screen.getByLabelText(label)).queryByTestId('double-tap-shield', { includeHiddenElements: true }) !== null;
  const both = (isTopOpen: boolean) => (
    <>
      {sheet('Beneath')}
      {sheet('Top', isTopOpen)}
    </>
  );
  const { rerender } = render(both(true));
  // Not by `fireEvent`, which would also find the handler of `AppModal` itself.
  act(() => screen.getByLabelText('Top').props.onRequestClose());
  expect(closed).toEqual(['Top']);
  expect(isShielded('Top')).toBe(true);
  act(() => jest.advanceTimersByTime(DOUBLE_TAP_MS));
  expect(isShielded('Top')).toBe(false);
  // Closing the top sheet runs the cleanup of its shield effect, which raises the shield again. It
  // is shared by all windows, so it appears in the sheet that was open all along.
  rerender(both(false));
  expect(isShielded('Beneath')).toBe(true);
});

/** Stands in for a game's screen, with a sheet of its own. */
function Game() {
  useGameInFront();
  return <Sheet label="Game over" />;
}
const Sheet = ({ label }: { readonly label: string }) => (
  <AppModal visible label={label} onRequestClose={() => {}}>
    <Text>{label}</Text>
  </AppModal>
);

test("a sheet shows only while its screen is in front, and a game's screen hides also the app's own", () => {
  // "Alert" sits beside the `Stack` and belongs to no route, while "Join" belongs to the index
  // screen.
  const app = renderRouter(
    {
      _layout: () => (
        <>
          <Sheet label="Alert" />
          <Stack />
        </>
      ),
      index: () => <Sheet label="Join" />,
      'user/_layout': () => <Stack />,
      'user/home': () => null,
      'user/faqs': () => null,
      'user/play': Game,
    },
    { initialUrl: '/' },
  );
  // The names come in this fixed order, whatever order the sheets opened in.
  const shown = () => ['Alert', 'Join', 'Game over'].filter((label) => screen.queryByText(label));
  const go = (path: string) => {
    act(() => router.navigate(path));
    expect(app.getPathname()).toBe(path);
  };
  expect(shown()).toEqual(['Alert', 'Join']);
  go('/user/home');
  // "Join" still has `visible` set. It is gone because another screen is in front of its own.
  expect(shown()).toEqual(['Alert']);
  go('/user/play');
  expect(shown()).toEqual(['Game over']);
  // The game's screen stays mounted beneath the next one.
  go('/user/faqs');
  expect(shown()).toEqual(['Alert']);
  act(() => router.back());
  expect(shown()).toEqual(['Game over']);
  act(() => router.dismissTo('/'));
  expect(shown()).toEqual(['Alert', 'Join']);
});
