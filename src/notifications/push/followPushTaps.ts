import { noteNews } from '@/core/api/news';
import { watchSession } from '@/core/auth/sessionEpoch';
import { openDeepLink } from '@/notifications/openDeepLink';
import { forgetLastPushTap, lastPushTap, subscribePushTaps, type PushTap } from '@/platform/push';

/** Lets the navigator settle on its first screen before a tap that started the app leads elsewhere. */
const LAUNCH_DELAY_MS = 600;

/** The phone may report one tap both live and as the one that started the app. */
const followed = new Set<string>();

/** Opens the link of each push that the player taps; gives the way to stop listening. */
export function followPushTaps(): () => void {
  followLaunchTap().catch(() => undefined);
  return subscribePushTaps((tap) => follow(tap, 0));
}

async function followLaunchTap(): Promise<void> {
  const tap = await lastPushTap();
  if (!tap) return;
  follow(tap, LAUNCH_DELAY_MS);
  await forgetLastPushTap();
}

function follow({ id, deepLink }: PushTap, delayMs: number): void {
  if (id && followed.has(id)) return;
  if (id) followed.add(id);
  // What it tells of must show, also on a screen that has just loaded.
  noteNews();
  const hasSessionEnded = watchSession();
  setTimeout(() => {
    try {
      if (!hasSessionEnded()) openDeepLink(deepLink);
    } catch {
      // The navigator is not there yet; the notification is still in the list.
    }
  }, delayMs);
}
