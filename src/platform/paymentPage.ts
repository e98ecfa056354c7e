import { createURL } from 'expo-linking';

/** The link by which a provider's page leads back to a route of the app. */
export function paymentReturnLink(route: string): string {
  return createURL(route);
}
