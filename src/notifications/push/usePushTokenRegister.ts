import { useEffect } from 'react';

import { selectAuthToken } from '@/core/auth/authSlice';
import { isPhysicalDevice } from '@/platform/deviceFacts';
import { listForegroundPushes } from '@/platform/push';
import { useAppSelector, useAppStore } from '@/store/hooks';

import { followPushTaps } from './followPushTaps';
import { keepPushRegistered } from './keepPushRegistered';
import { createPushChannels } from './pushChannels';

/** Sets up push while the signed-in area is open: its channels, its taps, and the registration of each session. */
export function usePushTokenRegister(): void {
  const store = useAppStore();
  const token = useAppSelector(selectAuthToken);

  useEffect(() => {
    listForegroundPushes();
    createPushChannels();
    return followPushTaps();
  }, []);

  useEffect(
    () => (token && isPhysicalDevice() ? keepPushRegistered(() => store.getState().auth) : undefined),
    [store, token],
  );
}
