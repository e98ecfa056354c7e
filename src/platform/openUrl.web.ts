/** Opens an address in a new tab, which cannot reach back into the app. */
export async function openUrl(address: string): Promise<boolean> {
  window.open(address, '_blank', 'noopener,noreferrer');
  return true;
}
