/**
 * Reads the browser's globals at each call, so addresses stay current.
 */
export function browserAgent(): string {
  return globalThis.navigator.userAgent;
}

export function pageAddress(): string {
  return globalThis.location.href;
}
