/** A browser turns with its window, which the room measures itself; a page can't lock it. */
export async function lockOrientation(): Promise<void> {}

export async function unlockOrientation(): Promise<void> {}

export async function isLandscape(): Promise<boolean | null> {
  return null;
}

export function subscribeOrientation(): () => void {
  return () => undefined;
}
