import 'react-native-gesture-handler/jestSetup';
import { fireEvent, screen } from '@testing-library/react-native';
import { type ElementType, useEffect } from 'react';

import { renderScreen } from '@/kit/testing/renderScreen';

import Game2048Screen from './Game2048Screen';

// As on a phone, where the gesture library puts an animated wrapper around a view for some gestures and a plain one for
// others: a change from one to the other mounts the view anew.
Object.assign(global, { RN$Bridgeless: true });
jest.mock('react-native-reanimated/mock', () => {
  const mock = jest.requireActual('react-native-reanimated/mock');
  const createAnimatedComponent = (Inner: ElementType) => (props: object) => <Inner {...props} />;
  return { ...mock, useReducedMotion: () => false, default: { ...mock.default, createAnimatedComponent } };
});

const mockBoard = jest.fn();
jest.mock('./Board', () => ({ Board: () => mockBoard() }));
jest.mock('@/platform/network', () => ({ isOnline: () => true, subscribeNetwork: () => () => undefined }));

test('the board stays mounted when play opens, under a help card and under the hammer', async () => {
  jest.useFakeTimers();
  const mounted = jest.fn();
  mockBoard.mockImplementation(function Board() {
    useEffect(() => mounted(), []);
    return null;
  });
  const app = await renderScreen(<Game2048Screen />);
  const press = (name: string | RegExp) => app.after(() => fireEvent.press(screen.getByRole('button', { name })));
  for (let second = 0; second < 6; second += 1) await app.pass(1000);
  await press('Skip');
  await press(/^Hammer/);
  expect(screen.getByText(/^Drag across a row/)).toBeTruthy();
  expect(mounted).toHaveBeenCalledTimes(1);
});
