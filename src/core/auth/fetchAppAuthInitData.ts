import { AxiosError, type AxiosRequestConfig, type AxiosResponse } from 'axios';
import * as v from 'valibot';

import { DEFAULT_HEADERS, httpClient } from '@/core/api/httpClient';
import { filledRecord, lenient } from '@/core/api/schemas';
import { DBInstance } from '@/core/device/database';
import { StoreEntitiesEnum } from '@/core/enums';
import { empty, isObject } from '@/core/text/textUtils';

import { type AppInitData, type AuthUser, toStoredAuth } from './authSlice';
import { setEdgeCountry } from './detectCountry';
import { getDeviceId } from './deviceIdentity';
import { readSecureAuthTokens } from './secureRecords';
import { sessionEpoch } from './sessionEpoch';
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

  const answer = await fetchDeviceSession(deviceId, { epoch: sessionEpoch() }).catch(() => {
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

/** Asks for the session that the service holds for this device. It may be another player's than the signed-in one's. */
export async function fetchDeviceSession(
  deviceId: string,
  scope: Pick<AxiosRequestConfig, 'epoch' | 'isOutsideSession'>,
) {
  const headers = { ...DEFAULT_HEADERS, device_id: deviceId || getDeviceId() };
  const playerOf = (answer: AxiosResponse) => {
    try {
      return read(answer).session?.user.id;
    } catch {
      return undefined;
    }
  };
  return read(await httpClient.post('/v1/app/init-auth-data', {}, { headers, playerOf, ...scope }));
}

function read(answer: AxiosResponse) {
  // Half an answer, or somebody else's page, says as little of the session as a lost one.
  if (!isObject(answer.data)) throw new AxiosError('Unreadable answer', AxiosError.ERR_BAD_RESPONSE);
  const { appInitData, deviceSession } = v.parse(initAnswer, answer.data).data;
  const user = deviceSession?.auth?.user;
  const tokens = tokensOf(answer);
  return { appInitData, session: user?.id && tokens ? { ...tokens, user } : null };
}
