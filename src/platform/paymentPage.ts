import { createURL } from 'expo-linking';

/** The redirect URL through which a payment page returns to a route of the app. */
export function paymentReturnLink(route: string): string {
  return createURL(route);
}
