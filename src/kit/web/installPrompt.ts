// The "add to home screen" prompt of a web app. An installed app never shows it, so these are fixed values.

const listeners = new Set<() => void>();

/** Listeners run after a completed install prompt. */
export function subscribeToInstallability(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

export const canPromptInstall = () => false;
export const promptInstall = () => Promise.resolve(false);
export const getInstallAffordance = () => 'none' as const;
export const hasDismissedInstallPrompt = () => false;
export function rememberInstallPromptDismissed(): void {}

export const isRunningStandalone = () => false;
export const isIos = () => false;
export const isIosSafari = () => false;
export const isFirefox = () => false;
export const iosBrowserKind = () => 'other' as const;
