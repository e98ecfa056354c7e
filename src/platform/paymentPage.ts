import { createURL } from 'expo-linking';
import { openBrowserAsync } from 'expo-web-browser';

/** The link by which a provider's page leads back to a route of the app. */
export function paymentReturnLink(route: string): string {
  return createURL(route);
}

/** Shows a provider's page in the in-app browser. It never rejects. */
export async function openPaymentPage(address: string): Promise<void> {
  await openBrowserAsync(address, { showInRecents: false }).catch(() => undefined);
}
