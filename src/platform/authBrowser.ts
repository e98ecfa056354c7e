import { createURL } from 'expo-linking';
import { openAuthSessionAsync } from 'expo-web-browser';

/** The link by which a provider's page leads back to the app's sign-in screen. */
export function returnAddress(): string {
  return createURL('/auth/login');
}

/** Shows a provider's page; gives the link that it came back with, or null when the player closed it. */
export async function openAuthBrowser(address: string): Promise<string | null> {
  const result = await openAuthSessionAsync(address, returnAddress());
  return result.type === 'success' ? result.url : null;
}
