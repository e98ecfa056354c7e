import { openBrowserAsync } from 'expo-web-browser';

import { openUrl } from './openUrl';

/**
 * Shows a page over the app, and resolves as soon as it is open: Android doesn't say when it closes. A phone without an
 * in-app browser opens the page outside. It never rejects.
 */
export async function openInAppBrowser(address: string): Promise<void> {
  await openBrowserAsync(address, { showInRecents: false }).catch(() => openUrl(address));
}
