/**
 * Puts the page's own origin before the route as it is, so the route has to start with a slash.
 */
export function paymentReturnLink(route: string): string {
  return globalThis.location.origin + route;
}
