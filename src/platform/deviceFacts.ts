import * as Device from 'expo-device';

/**
 * The model's name, else the name its owner gave the phone.
 * @public
 */
export function deviceLabel(): string | null {
  return Device.modelName ?? Device.deviceName;
}

/** In bytes; null when the phone doesn't say. */
export function totalMemory(): number | null {
  return Device.totalMemory;
}

/** False on a simulator. */
export function isPhysicalDevice(): boolean {
  return Device.isDevice;
}
