import { shorterWindowSide } from '@/platform/windowSize';

import { ReplayRecorder } from './replayRecorder';

const TABLET_FROM = 600;

/** Tells replay recorders the device's input kind and form factor. */
export function installReplayDeviceSource(): void {
  ReplayRecorder.device ??= {
    input: () => 'touch',
    form: () => (shorterWindowSide() < TABLET_FROM ? 'phone' : 'tablet'),
    signals: () => ({ flags: [], hidden_ms: 0 }),
  };
}
