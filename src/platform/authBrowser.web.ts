export function returnAddress(): string {
  return `${globalThis.location.origin}/auth/login`;
}

/** In a browser the page navigates to the provider, and the redirect back starts the app afresh. */
export async function openAuthBrowser(address: string): Promise<string | null> {
  globalThis.location.assign(address);
  return null;
}
