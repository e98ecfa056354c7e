import * as Device from 'expo-device';

/**
 * The model's name, else the name its owner gave the phone.
 * @public
 */
export function deviceLabel(): string | null {
  return Device.modelName ?? Device.deviceName;
}

/** The device's RAM in bytes; null when it is unknown. */
export function totalMemory(): number | null {
  return Device.totalMemory;
}

/** False on a simulator. */
export function isPhysicalDevice(): boolean {
  return Device.isDevice;
}
