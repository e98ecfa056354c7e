/** Opens a URL in a new tab that has no access to the app's window. */
export async function openUrl(address: string): Promise<boolean> {
  window.open(address, '_blank', 'noopener,noreferrer');
  return true;
}
