import { useEffect } from 'react';

import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { isPhysicalDevice } from '@/platform/deviceFacts';
import { listForegroundPushes } from '@/platform/push';
import { useAppSelector, useAppStore } from '@/store/hooks';

import { followPushTaps } from './followPushTaps';
import { keepPushRegistered } from './keepPushRegistered';
import { createPushChannels } from './pushChannels';

/** Sets up push while the signed-in area is open: its channels, its taps, and the registration of each session. */
export function usePushTokenRegister(): void {
  const store = useAppStore();
  const epoch = useAppSelector(sessionEpoch);

  useEffect(() => {
    listForegroundPushes();
    createPushChannels();
    return followPushTaps();
  }, []);

  useEffect(() => (isPhysicalDevice() ? keepPushRegistered(() => store.getState().auth) : undefined), [store, epoch]);
}
