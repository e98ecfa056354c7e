import { APK_URL, SHOW_APK_DOWNLOAD } from '@/core/settings/settings';

export { APK_URL, SHOW_APK_DOWNLOAD };

export type DeviceTarget = 'android' | 'ios' | 'other';

// The landing page is only for visitors of a web app, so the installed app uses fixed values.
export const landingHasOffer = () => false;
export const hasContinuedOnWeb = () => false;
export function markContinuedOnWeb(): void {}
export const detectDeviceTarget = (): DeviceTarget => 'other';
