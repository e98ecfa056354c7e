/** A browser gives no device id. */
export function platformDeviceId(): string | null {
  return null;
}

export function deviceLabel(): string | null {
  return null;
}
