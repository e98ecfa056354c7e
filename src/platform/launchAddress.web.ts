// Read at import, before the router changes the URL.
const { pathname, search } = globalThis.location;

/** The path and query that the page was opened with. */
export function launchAddress(): string | null {
  return pathname + search;
}
