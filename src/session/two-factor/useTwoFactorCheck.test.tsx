import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { verifyTwoFactorChallenge } from '@/security/securityApi';
import { makeStore } from '@/store/makeStore';

import { useTwoFactorCheck } from './useTwoFactorCheck';

jest.mock('expo-router', () => ({ useRouter: () => ({}) }));
jest.mock('@/security/securityApi');

beforeEach(() => jest.clearAllMocks());

test.each([
  { leaves: false, signedIn: true },
  { leaves: true, signedIn: false },
])('given up before the answer comes: $leaves; signed in by it: $signedIn', async ({ leaves, signedIn }) => {
  let answer: (value: never) => void = () => {};
  jest.mocked(verifyTwoFactorChallenge).mockReturnValue(new Promise((resolve) => (answer = resolve)));
  const store = makeStore();
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result, unmount } = renderHook(() => useTwoFactorCheck('challenge'), { wrapper });

  act(() => {
    void result.current.submit('123456');
    void result.current.submit('123456');
  });
  expect(verifyTwoFactorChallenge).toHaveBeenCalledTimes(1);
  if (leaves) unmount();
  await act(async () => answer({ headers: { access_token: 'a', refresh_token: 'r' }, data: { auth: {} } } as never));
  expect(store.getState().auth.isLoggedIn).toBe(signedIn);
});
