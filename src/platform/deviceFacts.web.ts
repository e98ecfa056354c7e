/** A browser does not expose the device's name. */
export function deviceLabel(): string | null {
  return null;
}

export function totalMemory(): number | null {
  return null;
}

export function isPhysicalDevice(): boolean {
  return true;
}
