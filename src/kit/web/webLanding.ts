import { APK_URL, SHOW_APK_DOWNLOAD } from '@/core/settings/settings';

export { APK_URL, SHOW_APK_DOWNLOAD };

export type DeviceTarget = 'android' | 'ios' | 'other';

// The landing page greets visitors of the web app; whoever opened the app needs no greeting.
export const landingHasOffer = () => false;
export const hasContinuedOnWeb = () => false;
export function markContinuedOnWeb(): void {}
export const detectDeviceTarget = (): DeviceTarget => 'other';
