/** The browser's user agent; empty in the native app. */
export function browserAgent(): string {
  return '';
}

export function pageAddress(): string {
  return '';
}
