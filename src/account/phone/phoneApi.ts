/*
 * Sends the two phone verification calls through one helper, so both share an answer schema and
 * error wording.
 */
import * as v from 'valibot';

import { callApi } from '@/core/api/callApi';
import { optionalText } from '@/core/api/schemas';

/** `phone` is the number as the service keeps it; `sent_to` is where the code went. */
export type PhoneAnswer = v.InferOutput<typeof phoneAnswer>;
const phoneAnswer = v.object({ phone: v.string(), sent_to: optionalText });

export const requestPhoneOtp = (token: string, phone: string) =>
  post('/v1/me/phone/request-otp', token, { phone }, "Couldn't send your verification code.");

export const verifyPhoneOtp = (token: string, phone: string, otp: string) =>
  post('/v1/me/phone/verify', token, { phone, otp }, "Couldn't verify your phone number.");

/**
 * `fallback` is the sentence for a failure that brings no message of its own; the token and body
 * differ by call, the schema doesn't.
 */
function post(path: string, token: string, body: object, fallback: string) {
  return callApi('POST', path, { token, body, fallback, schema: phoneAnswer, wording: 'always' });
}
