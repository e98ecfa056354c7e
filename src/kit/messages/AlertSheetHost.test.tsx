import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { PaperProvider } from 'react-native-paper';

import { followSession } from '@/core/auth/sessionEpoch';
import { followedLink } from '@/core/links/followedLink';
import { darkTheme } from '@/kit/theme/themes';
import { nativeAlert } from '@/platform/nativeAlert';

import { Alert, type AlertButton } from './Alert';
import { AlertSheetHost } from './AlertSheetHost';

jest.mock('@/platform/nativeAlert', () => ({ nativeAlert: jest.fn() }));

beforeAll(() => void jest.useFakeTimers());

function mountHost() {
  return render(
    <PaperProvider theme={darkTheme}>
      <AlertSheetHost />
    </PaperProvider>,
  );
}

const shownButtons = () =>
  screen
    .getAllByRole('button')
    .slice(1) // the first is the backdrop
    .map((button) => button.findAll((node) => typeof node.props.children === 'string')[0]?.props.children);

const leave = () => fireEvent.press(screen.getByLabelText('Close'));

test.each<[string, AlertButton[] | undefined, string[]]>([
  ['no buttons', undefined, ['OK']],
  ['two, none cancels', [{ text: 'A' }, { text: 'B' }], ['A', 'B']],
  ['two, the second cancels', [{ text: 'A' }, { text: 'B', style: 'cancel' }], ['B', 'A']],
  ['three, none cancels', [{ text: 'A' }, { text: 'B' }, { text: '' }], ['B', 'OK', 'A']],
])('draws the buttons in order: %s', (_name, buttons, order) => {
  mountHost();
  act(() => Alert.alert('Title', undefined, buttons));
  expect(shownButtons()).toEqual(order);
});

test('dismissing an alert runs its cancel button, then onDismiss; pressing a button runs only that button', () => {
  const calls: string[] = [];
  const button = (text: string) => ({ text, onPress: () => calls.push(text) });
  const ask = () =>
    Alert.alert('Title', 'Message', [button('A'), button('B'), button('C')], { onDismiss: () => calls.push('left') });
  mountHost();

  // Both taps of a double tap, in one task.
  act(() => [ask, ask].forEach((tap) => tap()));
  leave();
  expect(calls.splice(0)).toEqual(['A', 'left']);
  expect(screen.queryByText('Title')).toBeNull();

  act(ask);
  const choice = screen.getByText('C');
  fireEvent.press(choice);
  expect(calls).toEqual(['C']);
  expect(screen.queryByText('Title')).toBeNull();
});

test('shows alerts one at a time in the order of the calls, and a double tap on one presses nothing of the next', () => {
  mountHost();
  act(() => {
    Alert.alert('First', undefined, [{ text: 'Go', onPress: () => Alert.alert('Third') }], { cancelable: false });
    Alert.alert('Second');
  });
  leave();
  expect(screen.getByText('First')).toBeTruthy();
  expect(screen.queryByText('Second')).toBeNull();

  const isShielded = () => screen.queryByTestId('double-tap-shield', { includeHiddenElements: true }) !== null;
  act(() => jest.advanceTimersByTime(1000));
  expect(isShielded()).toBe(false);
  fireEvent.press(screen.getByText('Go'));
  expect(screen.getByText('Second')).toBeTruthy();
  expect(isShielded()).toBe(true);
  leave();
  expect(screen.getByText('Third')).toBeTruthy();
});

test('without a host the system shows the alert', () => {
  mountHost().unmount();
  Alert.alert('Early', 'Message');
  expect(nativeAlert).toHaveBeenCalledWith('Early', 'Message', undefined, undefined);
});

test('a link that opens another screen cancels the question over this one, and a notice stays', () => {
  const answers: string[] = [];
  const button = (text: string, style?: 'cancel') => ({ text, style, onPress: () => answers.push(text) });
  mountHost();
  act(() => {
    Alert.alert('Saved');
    Alert.alert('Leave the group?', undefined, [button('Leave'), button('Stay', 'cancel')]);
  });
  act(() => followedLink.note('/user/wallet'));
  expect(answers).toEqual(['Stay']);
  fireEvent.press(screen.getByText('OK'));
  expect(screen.queryByText(/./)).toBeNull();
});

test('a question ends with its session, and a notice outlives it', () => {
  const session = (id: string | null) =>
    act(() => followSession({ isLoggedIn: id !== null, user: id ? { id } : null }));
  session('ada');
  mountHost();
  act(() => {
    Alert.alert('Sign out everywhere?', undefined, [{ text: 'Cancel' }, { text: 'Sign out' }]);
    Alert.alert('Signed out everywhere');
  });
  expect(screen.getByText('Sign out everywhere?')).toBeTruthy();
  session(null);
  expect(screen.queryByText('Sign out everywhere?')).toBeNull();
  expect(screen.getByText('Signed out everywhere')).toBeTruthy();
});
