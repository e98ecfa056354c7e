/** A cache folder is not available in a browser. */
export const cacheFolder = (): string | null => null;

/**
 * Typed `never`, because it always throws.
 */
function unavailable(): never {
  throw new Error('Not available in a browser.');
}

/**
 * Being async, these reject instead of throwing at the call.
 */
export const freeDiskSpace = async () => unavailable();
export const makeFolder = async () => unavailable();
export const listFolder = async () => unavailable();
export const fileFacts = async () => unavailable();
export const deleteFile = async () => unavailable();
export const contentUriOf = async () => unavailable();
/**
 * Not async, so it throws at once, before any `Transfer` exists.
 */
export const startTransfer = () => unavailable();
