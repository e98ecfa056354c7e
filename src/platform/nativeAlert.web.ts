/** A browser's alert can't have custom buttons, so only the text is shown. */
export function nativeAlert(title: string, message?: string): void {
  globalThis.alert?.([title, message].filter(Boolean).join('\n\n'));
}
