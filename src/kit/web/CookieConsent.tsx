// The app sets no cookies, so there is nothing to consent to.

export type ConsentChoice = 'granted' | 'denied';

export function CookieConsent() {
  return null;
}

export const getConsent = (): ConsentChoice | null => null;
export function setConsent(_choice: ConsentChoice): void {}
export function applyConsentToGtag(_consent: Readonly<Record<string, ConsentChoice>>): void {}
