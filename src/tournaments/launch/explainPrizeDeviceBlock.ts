import { openInAppUrl, PRIZE_IN_APP_MESSAGE, prizeDeviceBlock } from '@/core/api/prizeDevice';
import { Alert } from '@/kit/messages/Alert';
import { openUrl } from '@/platform/openUrl';

/** True when this device may not play for prizes; the player has then been told why. The phone app always may. */
export function explainPrizeDeviceBlock(tournamentId: string | null | undefined): boolean {
  if (!prizeDeviceBlock()) return false;
  Alert.alert('Play in the app', PRIZE_IN_APP_MESSAGE, [
    { text: 'Not now', style: 'cancel' },
    { text: 'Open the app', onPress: () => openInApp(tournamentAppPath(tournamentId)) },
  ]);
  return true;
}

function openInApp(path: string): void {
  void openUrl(openInAppUrl(path));
}

function tournamentAppPath(tournamentId: string | null | undefined): string {
  return `user/tournaments/detail?id=${encodeURIComponent(tournamentId ?? '')}`;
}
