/** The player's languages, the preferred one first, such as "en-NG". */
export function preferredLocales(): string[] {
  return [...(globalThis.navigator?.languages ?? [])];
}

/** The regions of the preferred languages; a browser has no region setting of its own. */
export function preferredRegions(): string[] {
  return preferredLocales().flatMap((tag) => new Intl.Locale(tag).region ?? []);
}
