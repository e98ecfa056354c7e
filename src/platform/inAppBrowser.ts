import { openBrowserAsync } from 'expo-web-browser';

/** Shows a page over the app, and resolves when the phone hands control back. It never rejects. */
export async function openInAppBrowser(address: string): Promise<void> {
  await openBrowserAsync(address, { showInRecents: false }).catch(() => undefined);
}
