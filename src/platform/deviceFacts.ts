import { getAndroidId } from 'expo-application';
import * as Device from 'expo-device';

/** The id that the phone gives this app, or null; it may throw. */
export function platformDeviceId(): string | null {
  return getAndroidId();
}

/** The model's name, else the name its owner gave the phone. */
export function deviceLabel(): string | null {
  return Device.modelName ?? Device.deviceName;
}
