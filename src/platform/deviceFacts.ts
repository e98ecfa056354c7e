import * as Device from 'expo-device';

/** The model's name, else the name its owner gave the phone. */
export function deviceLabel(): string | null {
  return Device.modelName ?? Device.deviceName;
}
