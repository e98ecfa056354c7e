import { openUrl } from './openUrl';

/** A new tab stands in for the in-app browser, so the app stays open behind it. */
export async function openInAppBrowser(address: string): Promise<void> {
  await openUrl(address);
}
