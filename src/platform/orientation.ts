import * as ScreenOrientation from 'expo-screen-orientation';

const { Orientation, OrientationLock } = ScreenOrientation;
const WIDE = [Orientation.LANDSCAPE_LEFT, Orientation.LANDSCAPE_RIGHT];

/** Never fails: a phone that can't be locked stays as it is. */
export async function lockOrientation(wanted: 'landscape' | 'portrait'): Promise<void> {
  const lock = wanted === 'landscape' ? OrientationLock.LANDSCAPE : OrientationLock.PORTRAIT_UP;
  await ScreenOrientation.lockAsync(lock).catch(() => undefined);
}

export async function unlockOrientation(): Promise<void> {
  await ScreenOrientation.unlockAsync().catch(() => undefined);
}

/** Whether the screen is in landscape; null when that is unknown. */
export async function isLandscape(): Promise<boolean | null> {
  try {
    return WIDE.includes(await ScreenOrientation.getOrientationAsync());
  } catch {
    return null;
  }
}

export function subscribeOrientation(listener: (isLandscape: boolean) => void): () => void {
  const subscription = ScreenOrientation.addOrientationChangeListener(({ orientationInfo }) =>
    listener(WIDE.includes(orientationInfo.orientation)),
  );
  return () => subscription.remove();
}
