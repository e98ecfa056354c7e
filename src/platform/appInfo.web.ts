import type { RunningUpdate } from './appInfo';

/** A browser has no installed application, no id of its own and no over-the-air updates. */
export function applicationId(): string {
  return '';
}

export function nativeVersion(): string {
  return '';
}

export function nativeBuild(): string {
  return '';
}

export function phoneId(): string {
  return '';
}

export function runningUpdate(): RunningUpdate | null {
  return null;
}
