import { ANDROID_PACKAGE, APP_SCHEME, DOWNLOAD_URL } from '@/core/settings/settings';

export const PRIZE_IN_APP_MESSAGE =
  'Prize games are played in the Brevanto app on Android, or on an iPhone or iPad. Practice is open here, and your wallet and account work on any device.';

/** The device type that blocks prize games. Always null, because the app allows them on every device. */
export function prizeDeviceBlock(): 'desktop' | 'android-web' | null {
  return null;
}

/** An Android link that opens `path` in the installed app, or the download page where there is none. */
export function openInAppUrl(path = ''): string {
  const fallback = encodeURIComponent(DOWNLOAD_URL);
  return `intent://${path.replace(/^\/+/, '')}#Intent;scheme=${APP_SCHEME};package=${ANDROID_PACKAGE};S.browser_fallback_url=${fallback};end`;
}
