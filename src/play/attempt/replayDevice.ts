import { shorterWindowSide } from '@/platform/windowSize';

import { ReplayRecorder } from './replayRecorder';

const TABLET_FROM = 600;

/** The phone as the source of what a log says about its device. */
export function installReplayDeviceSource(): void {
  ReplayRecorder.device ??= {
    input: () => 'touch',
    form: () => (shorterWindowSide() < TABLET_FROM ? 'phone' : 'tablet'),
    signals: () => ({ flags: [], hidden_ms: 0 }),
  };
}
