/*
 * Wraps the Elite and win-sharing endpoints so that each call checks its answer against a schema
 * and shares one fallback message.
 */
import type * as v from 'valibot';

import { callApi } from '@/core/api/callApi';

import { eliteState, shareWinsState } from './eliteTypes';

const SHARE_WINS_PATH = '/v1/me/share-wins';

export const fetchEliteState = (token: string) => call('GET', '/v1/elite/me', token, eliteState);
/**
 * The consent flag is fixed to true, so callers must ask for consent first; the screen does so
 * with its checkbox.
 */
export const goElite = (token: string) => call('POST', '/v1/elite/opt-in', token, eliteState, { understood: true });
export const leaveElite = (token: string) => call('POST', '/v1/elite/opt-out', token, eliteState);
export const fetchShareWins = (token: string) => call('GET', SHARE_WINS_PATH, token, shareWinsState);
export const setShareWins = (token: string, on: boolean) =>
  call('POST', SHARE_WINS_PATH, token, shareWinsState, { on });

/** Resolves with the record itself, not with the response around it. */
async function call<T>(
  method: 'GET' | 'POST',
  path: string,
  token: string,
  schema: v.GenericSchema<unknown, T>,
  body = {},
) {
  return (await callApi(method, path, { token, body, schema, fallback: 'Something went wrong. Try again.' })).data;
}
