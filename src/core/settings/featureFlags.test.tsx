/*
 * Drives `useFeatureFlags` with a mocked HTTP answer, a minimal socket whose listener the test
 * captures, and a spy on the app state. The first test takes one record through a load, two pushes
 * and a failed reload. The second holds the answers back to control whether they arrive before or
 * after a push.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { AppState } from 'react-native';

import { httpClient } from '@/core/api/httpClient';
import { SocketContext } from '@/core/socket/useSocket';

import { useFeatureFlags } from './featureFlags';

const request = jest.spyOn(httpClient, 'request');
const serve = (data: unknown) =>
  request.mockImplementation(async () => ({
    data: { success: true, data },
    status: 200,
    statusText: '',
    headers: {},
    config: {},
  }));

test('all screens share one copy, which follows the service, the foreground and pushed maintenance', async () => {
  let push: (news: unknown) => void = () => {};
  // Keeps the listener registered last, whatever its event, so that calling `push` delivers news
  // straight to the hook.
  const socket = { on: (_: string, listener: typeof push) => (push = listener), off: jest.fn() };
  const wrapper = ({ children }: { children: ReactNode }) => (
    <SocketContext value={{ socket: socket as never, status: 'connected' }}>{children}</SocketContext>
  );
  const toForeground = jest.spyOn(AppState, 'addEventListener');
  // Mixes good values with ones that must be refused: 'true' is text, so money out stays unlocked,
  // and 'D' is no known profile, so 'B' applies.
  serve({
    flags: { deposits_enabled: false },
    disabled_game_ids: [7],
    money_out_locked: 'true',
    game_render: { nova_profile: 'D' },
  });
  // Two hooks in one render play the part of two screens.
  const { result } = renderHook(() => [useFeatureFlags(), useFeatureFlags()] as const, { wrapper });

  // Everything is on before the load, so seeing `false` proves that the answer has arrived.
  await waitFor(() => expect(result.current[0].enabled('deposits_enabled')).toBe(false));
  expect(request).toHaveBeenCalledTimes(1);
  const [, second] = result.current;
  expect(second.enabled('withdrawals_enabled')).toBe(true);
  expect([second.gameEnabled(7), second.gameEnabled('7'), second.gameEnabled('8')]).toEqual([false, false, true]);
  expect([second.moneyOutLocked, second.gameRender.nova_profile]).toEqual([false, 'B']);

  act(() => push({ maintenance: { active: true, message: 'Back at ten' } }));
  // The push named two fields; the other two are filled with defaults.
  expect(result.current[1].maintenance).toEqual({
    active: true,
    message: 'Back at ten',
    scheduled: false,
    starts_at: null,
  });
  // That push brought no flags, so the loaded ones must survive it.
  expect(result.current[1].enabled('deposits_enabled')).toBe(false);
  // Without `maintenance` the push ends the maintenance, and its empty `flags` replaces the loaded
  // ones.
  act(() => push({ flags: {} }));
  expect(result.current[1].maintenance.active).toBe(false);

  request.mockRejectedValue(new Error('offline'));
  // Calls the first app-state listener by hand, as a return to the foreground would. The failed
  // request must leave all features on.
  await act(async () => toForeground.mock.calls[0]?.[1]('active'));
  expect(request).toHaveBeenCalledTimes(2);
  expect(result.current[0].enabled('deposits_enabled')).toBe(true);
});

test('a push that arrives during a load is not overwritten by that load', async () => {
  let push: (news: unknown) => void = () => {};
  const socket = { on: (_: string, listener: typeof push) => (push = listener), off: jest.fn() };
  const wrapper = ({ children }: { children: ReactNode }) => (
    <SocketContext value={{ socket: socket as never, status: 'connected' }}>{children}</SocketContext>
  );
  // Each request leaves its resolver here, in the order of sending, so the test decides when each
  // is answered.
  const answers: ((maintenance: object) => void)[] = [];
  request.mockImplementation(
    () =>
      new Promise((resolve) => {
        answers.push((maintenance) =>
          resolve({
            data: { success: true, data: { maintenance } },
            status: 200,
            statusText: '',
            headers: {},
            config: {},
          }),
        );
      }),
  );
  const { result } = renderHook(useFeatureFlags, { wrapper });
  await act(async () => {});
  act(() => push({ maintenance: { active: false } }));
  // This request was sent before the push, so its `active: true` is older news and must lose.
  await act(async () => answers[0]?.({ active: true }));
  expect(result.current.maintenance.active).toBe(false);
  // A second request is waiting by now; its answer is newer than the push and is applied.
  await act(async () => answers[1]?.({ active: false, message: 'Thanks for waiting' }));
  expect(result.current.maintenance.message).toBe('Thanks for waiting');
});
