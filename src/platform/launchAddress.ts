/** A phone hands its links to the router's own hook. */
export function launchAddress(): string | null {
  return null;
}
