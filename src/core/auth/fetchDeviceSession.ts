import { AxiosError, type AxiosRequestConfig, type AxiosResponse } from 'axios';
import * as v from 'valibot';

import { DEFAULT_HEADERS, httpClient } from '@/core/api/httpClient';
import { filledRecord, lenient } from '@/core/api/schemas';
import { isObject } from '@/core/text/textUtils';

import { getDeviceId } from './deviceIdentity';
import { tokensOf } from './tokensOf';
import { userRecord } from './userRecord';

export type InitAnswer = v.InferOutput<typeof initFields>;
const initFields = v.object({
  appInitData: lenient(v.record(v.string(), lenient(v.string()))),
  /** Present while the service holds a session for this device. */
  deviceSession: v.nullish(v.object({ auth: v.nullish(v.object({ user: v.nullish(userRecord) })) })),
});

const initAnswer = v.object({ data: v.pipe(filledRecord<v.InferInput<typeof initFields>>(), initFields) });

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
