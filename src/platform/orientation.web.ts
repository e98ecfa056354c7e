/** Does nothing: a page can't lock the orientation, and the game room measures the window instead. */
export async function lockOrientation(): Promise<void> {}

export async function unlockOrientation(): Promise<void> {}

export async function isLandscape(): Promise<boolean | null> {
  return null;
}

export function subscribeOrientation(): () => void {
  return () => undefined;
}
