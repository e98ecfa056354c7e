import type { AuthState } from '@/core/auth/authSlice';
import { sessionEpoch } from '@/core/auth/sessionEpoch';
import { userIdOf } from '@/core/auth/userId';
import { elapsedSince, now } from '@/core/device/now';
import { getPreference, setPreference } from '@/core/device/preferences';
import { APP_VERSION, PUSH_PROJECT_ID } from '@/core/settings/settings';
import { MINUTE_MS } from '@/core/time/durations';
import { sleep } from '@/core/time/sleep';
import { registerDeviceToken, revokeDeviceToken } from '@/notifications/notificationsApi';
import { deviceLabel } from '@/platform/deviceFacts';
import { askPushPermission, fetchPushToken, readPushPermission } from '@/platform/push';

import { deviceCapabilities } from './pushChannels';

export type Attempt = {
  /** Registers a token that the service already has, unless that was done a moment ago. */
  readonly isForced: boolean;
  readonly isCancelled: () => boolean;
  readonly readAuth: () => AuthState;
};

type Outcome = 'registered' | 'denied' | 'retry';

/** It holds for the session that made it: the next player on this phone registers the same token again. */
type Registration = { readonly epoch: number; readonly token: string; readonly at: number; readonly id?: string };

const FRESH_MS = 10 * MINUTE_MS;
/** How long a sign-out lets the revocation go ahead, so that it arrives while the session still holds. */
const REVOKE_HEAD_START_MS = 1000;

let last: Registration | null = null;
let sending: Promise<void> | null = null;
let isAttempting = false;
/** Android takes a second refusal as final, and closing its dialog counts as a return to the foreground. */
let hasRefused = false;
/** The session that is signing out; nothing registers for it any more. */
let leavingEpoch: number | null = null;

/** One try to get the permission and the token, and to hand the token to the service. It never rejects. */
export async function attemptRegistration(attempt: Attempt): Promise<Outcome> {
  const { isLoggedIn, supportView } = attempt.readAuth();
  // Support staff who look at an account must not get its pushes.
  if (supportView) return 'denied';
  if (attempt.isCancelled() || !isLoggedIn || isAttempting) return 'retry';
  isAttempting = true;
  const outcome = await register(attempt).catch(() => 'retry' as const);
  isAttempting = false;
  return outcome;
}

/**
 * Call it before ending the session, or the player's messages keep coming to a phone that somebody else uses. It never
 * rejects, and does not wait for a slow service.
 */
export async function revokePushRegistration({ token, user }: Pick<AuthState, 'token' | 'user'>): Promise<void> {
  const epoch = sessionEpoch();
  leavingEpoch = epoch;
  const revocation = revoke(epoch, userIdOf(user), token ?? '').catch(() => undefined);
  await Promise.race([revocation, sleep(REVOKE_HEAD_START_MS)]);
}

async function revoke(epoch: number, userId: string, token: string): Promise<void> {
  await sending?.catch(() => undefined);
  const id = (last?.epoch === epoch && last.id) || (await getPreference(storedIdKey(userId)));
  if (epoch !== sessionEpoch()) return;
  last = null;
  if (id) await revokeDeviceToken(id, token);
}

/** A registration outlives the app's process, so its id is stored for a sign-out that comes before the next one. */
function storedIdKey(userId: string): string {
  return `qlr_push_device_v1.${userId}`;
}

async function register({ isForced, isCancelled, readAuth }: Attempt): Promise<Outcome> {
  const { status, canAskAgain } = await readPushPermission();
  const mayAsk = canAskAgain && !hasRefused;
  const isGranted = status === 'granted' || (mayAsk && (await askPushPermission()).status === 'granted');
  hasRefused = canAskAgain && !isGranted;
  if (!isGranted) return 'denied';

  const token = await fetchPushToken(PUSH_PROJECT_ID);
  const epoch = sessionEpoch();
  if (!token || isCancelled() || epoch === leavingEpoch) return 'retry';
  if (last?.epoch === epoch && last.token === token && (!isForced || elapsedSince(last.at) < FRESH_MS))
    return 'registered';

  const auth = readAuth();
  if (!auth.token) return 'retry';
  sending = send(token, auth, auth.token).finally(() => (sending = null));
  await sending;
  return 'registered';
}

async function send(token: string, { deviceId, user }: AuthState, bearer: string): Promise<void> {
  const epoch = sessionEpoch();
  const { data } = await registerDeviceToken(
    {
      token,
      platform: 'android',
      device_id: deviceId || undefined,
      device_label: deviceLabel() || undefined,
      app_version: APP_VERSION || undefined,
      capabilities: deviceCapabilities(),
    },
    bearer,
  );
  last = { epoch, token, at: now(), id: data.device?.id };
  if (last.id) await setPreference(storedIdKey(userIdOf(user)), last.id);
}
