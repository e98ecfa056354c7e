import { Platform } from 'react-native';

const FIRST_THAT_REDRAWS = 26;

/** The `key` of a view that is masked by this text. Android 7 draws the mask anew only for a view that is new. */
export function maskKey(text: string): string | undefined {
  return Number(Platform.Version) < FIRST_THAT_REDRAWS ? text : undefined;
}
