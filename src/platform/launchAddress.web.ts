// Read before the router gets to change it.
const { pathname, search } = globalThis.location;

/** The address that the page was opened with. */
export function launchAddress(): string | null {
  return pathname + search;
}
