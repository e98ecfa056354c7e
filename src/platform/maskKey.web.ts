/** A browser has no masks. */
export function maskKey(): undefined {}
