export function returnAddress(): string {
  return `${globalThis.location.origin}/auth/login`;
}

/** The page itself goes to the provider and comes back as a new start of the app. */
export async function openAuthBrowser(address: string): Promise<string | null> {
  globalThis.location.assign(address);
  return null;
}
