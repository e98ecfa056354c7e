import { openAppSettings } from '@/platform/appSettings';

import { Alert } from './Alert';

/** For a permission that the player has refused. After two refusals Android asks no more, and only its settings help. */
export function permissionAlert(message: string): void {
  Alert.alert('Permission needed', message, [
    { text: 'Not now', style: 'cancel' },
    { text: 'Open settings', onPress: () => void openAppSettings().catch(() => undefined) },
  ]);
}
