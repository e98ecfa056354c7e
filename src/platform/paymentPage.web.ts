import { openUrl } from './openUrl';

export function paymentReturnLink(route: string): string {
  return globalThis.location.origin + route;
}

/** A new tab stands in for the in-app browser, so the waiting deposit stays open behind it. */
export async function openPaymentPage(address: string): Promise<void> {
  await openUrl(address);
}
