import * as v from 'valibot';

import { DEFAULT_HEADERS, httpClient } from '@/core/api/httpClient';
import { filledRecord, lenient } from '@/core/api/schemas';
import { DBInstance } from '@/core/device/database';
import { StoreEntitiesEnum } from '@/core/enums';
import { empty } from '@/core/text/textUtils';

import { type AppInitData, type AuthUser, toStoredAuth } from './authSlice';
import { setEdgeCountry } from './detectCountry';
import { getDeviceId } from './deviceIdentity';
import { readSecureAuthTokens } from './secureRecords';
import { tokensOf } from './tokensOf';
import { userRecord } from './userRecord';

export type InitAnswer = v.InferOutput<typeof initFields>;
const initFields = v.object({
  appInitData: lenient(v.record(v.string(), lenient(v.string()))),
  /** Present while the service holds a session for this device. */
  deviceSession: v.nullish(v.object({ auth: v.nullish(v.object({ user: v.nullish(userRecord) })) })),
});

const initAnswer = v.object({ data: v.pipe(filledRecord<v.InferInput<typeof initFields>>(), initFields) });

/** The session state that follows from the service's response. */
type DeviceAuth = {
  readonly isLoggedIn: boolean;
  readonly token: string | null;
  readonly refreshToken: string | null;
  readonly user: AuthUser;
  readonly deviceId: string;
  readonly signedOut: boolean;
};

export type AppAuthInitData = {
  readonly authEntity: { readonly value: DeviceAuth };
  readonly appInitData: Partial<AppInitData>;
  readonly serverAnswered: boolean;
};

/** Asks the service whether this device has a session. Writes nothing: the caller decides what becomes of it. */
export async function fetchAppAuthInitData(): Promise<AppAuthInitData> {
  const db = await DBInstance.platformDBInstance.connect();
  const local = toStoredAuth((await db.getAppStoreEntity(StoreEntitiesEnum.AUTH))?.value);
  const secure = await readSecureAuthTokens();
  const deviceId = secure?.deviceId || local?.deviceId || getDeviceId();
  const signedOut = (secure ?? local)?.signedOut ?? false;

  const answer = await fetchDeviceSession(deviceId).catch(() => {
    console.warn('The service did not say whether this device has a session.');
    return null;
  });
  const appInitData = answer?.appInitData ?? {};
  if (!empty(appInitData)) setEdgeCountry(appInitData.CLIENT_COUNTRY_CODE);

  const value: DeviceAuth =
    !signedOut && answer?.session
      ? { isLoggedIn: true, ...answer.session, deviceId, signedOut }
      : {
          isLoggedIn: false,
          token: null,
          refreshToken: null,
          user: { email: local?.user?.email ?? '' },
          deviceId,
          signedOut,
        };
  return { authEntity: { value }, appInitData, serverAnswered: answer !== null };
}

/**
 * Asks for the session that the service holds for this device. The request is outside the signed-in session, so that
 * the answer's tokens, which may be another player's, never replace the signed-in player's.
 */
export async function fetchDeviceSession(deviceId: string) {
  const answer = await httpClient.post(
    '/v1/app/init-auth-data',
    {},
    {
      headers: { ...DEFAULT_HEADERS, device_id: deviceId || getDeviceId() },
      isOutsideSession: true,
    },
  );
  const { appInitData, deviceSession } = v.parse(initAnswer, answer.data).data;
  const user = deviceSession?.auth?.user;
  const tokens = tokensOf(answer);
  return { appInitData, session: user?.id && tokens ? { ...tokens, user } : null };
}
