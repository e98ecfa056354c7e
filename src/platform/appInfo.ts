import * as Application from 'expo-application';
import * as Updates from 'expo-updates';

/** The installed application's id; empty when the phone gives none. */
export function applicationId(): string {
  return Application.applicationId ?? '';
}

export function nativeVersion(): string {
  return Application.nativeApplicationVersion ?? '';
}

export function nativeBuild(): string {
  return Application.nativeBuildVersion ?? '';
}

/** The Android ID, which is unique to this app on this phone; empty when there is none. */
export function phoneId(): string {
  try {
    return Application.getAndroidId() ?? '';
  } catch {
    return '';
  }
}

export type RunningUpdate = {
  /** Empty while the bundle embedded in the APK runs. */
  readonly id: string;
  readonly createdAt: Date | null;
};

/** The running over-the-air update, or null where updates are off. */
export function runningUpdate(): RunningUpdate | null {
  if (!Updates.isEnabled) return null;
  return { id: (!Updates.isEmbeddedLaunch && Updates.updateId) || '', createdAt: Updates.createdAt };
}
