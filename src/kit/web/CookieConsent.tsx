// The app sets no cookies, so there is nothing to consent to.

type ConsentChoice = 'granted' | 'denied';

export function CookieConsent() {
  return null;
}

/** @public */
export const getConsent = (): ConsentChoice | null => null;
/** @public */
export function setConsent(_choice: ConsentChoice): void {}
/** @public */
export function applyConsentToGtag(_consent: Readonly<Record<string, ConsentChoice>>): void {}
