/**
 * Builds the wording for release notes and app updates from plain values, without keeping state.
 */
export const UPDATE_REQUIRED = 'This update is required to keep using Brevanto.';

type Release = {
  readonly platform: string;
  readonly noteChannel: string;
  readonly noteVersion: string;
  readonly nativeVersion: string;
};

/** Notes about the version that the player has just installed say so. */
export function whatsNewCopy({ platform, noteChannel, noteVersion, nativeVersion }: Release) {
  // Two empty versions would be equal, so the note version must also be non-empty.
  const isInstalled = platform !== 'web' && noteChannel === 'native' && noteVersion && noteVersion === nativeVersion;
  return isInstalled
    ? { title: `You're on ${nativeVersion}`, confirm: 'Update installed' }
    : { title: "What's new", confirm: 'Now on your screens' };
}

export function megabytes(bytes: number): string {
  // 1572864 bytes are 1.5 units and show as "2 MB"; negative sizes show as "0 MB".
  return `${Math.max(0, Math.round(bytes / 2 ** 20))} MB`;
}

export function apkOfferLine(version: string): string {
  const name = version.trim();
  return `A new app version ${name ? `(${name}) ` : ''}is available for download`;
}
