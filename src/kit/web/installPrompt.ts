// A web page can offer to be put on the home screen. The app is there already, so it never has one to make.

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
