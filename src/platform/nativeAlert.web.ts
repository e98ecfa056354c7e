/** A browser's dialog offers no buttons of our own, only the text. */
export function nativeAlert(title: string, message?: string): void {
  globalThis.alert?.([title, message].filter(Boolean).join('\n\n'));
}
