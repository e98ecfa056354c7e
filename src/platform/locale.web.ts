/** The regions of the preferred languages; a browser has no region setting of its own. */
export function preferredRegions(): string[] {
  const tags = globalThis.navigator?.languages ?? [];
  return tags.flatMap((tag) => new Intl.Locale(tag).region ?? []);
}
