import { createURL } from 'expo-linking';
import { openAuthSessionAsync } from 'expo-web-browser';

/** The redirect URL through which a provider's page returns to the app's sign-in screen. */
export function returnAddress(): string {
  return createURL('/auth/login');
}

/** Opens a provider's page. Resolves with the redirect URL, or null when the player closed the page. */
export async function openAuthBrowser(address: string): Promise<string | null> {
  const result = await openAuthSessionAsync(address, returnAddress());
  return result.type === 'success' ? result.url : null;
}
