import * as v from 'valibot';

import type { ApiResponse } from '@/core/api/apiTypes';
import { callApi } from '@/core/api/callApi';
import { filledRecord, lenient } from '@/core/api/schemas';
import { GENERAL_APP_ERROR } from '@/core/constants';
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

  const answer = await fetchAppAuthInitDataRequest(deviceId).catch((failure: unknown) => {
    console.warn({ err: failure });
    return null;
  });
  const appInitData = answer?.data.appInitData ?? {};
  if (!empty(appInitData)) setEdgeCountry(appInitData.CLIENT_COUNTRY_CODE);

  const user = answer?.data.deviceSession?.auth?.user;
  const tokens = answer && tokensOf(answer);
  const value: DeviceAuth =
    !signedOut && user?.id && tokens
      ? { isLoggedIn: true, ...tokens, user, deviceId, signedOut }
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

function fetchAppAuthInitDataRequest(deviceId: string): Promise<ApiResponse<InitAnswer>> {
  return callApi('POST', '/v1/app/init-auth-data', {
    headers: { device_id: deviceId || getDeviceId(), device_platform: 'android' },
    schema: v.pipe(filledRecord<v.InferInput<typeof initFields>>(), initFields),
    fallback: GENERAL_APP_ERROR,
    wording: 'fixed',
  });
}
