import { callApi } from '@/core/api/callApi';
import { filledRecord } from '@/core/api/schemas';
import { GENERAL_APP_ERROR } from '@/core/constants';

type Data = Readonly<Record<string, unknown>>;

// The passkey endpoints. Only a web client that can run a WebAuthn ceremony would call them.

/** @public */
export const postWebauthnRegisterOptions = (device_label: string, any_authenticator = false): Promise<Data> =>
  post('/v1/auth/webauthn/register/options', { device_label, any_authenticator });
/** @public */
export const postWebauthnRegisterVerify = (response: unknown, device_label: string): Promise<Data> =>
  post('/v1/auth/webauthn/register/verify', { response, device_label });
/**
 * Reports a ceremony's outcome to the service. A failure is ignored.
 * @public
 */
export const postWebauthnCeremonyReport = async (phase: string, name: string, message: string): Promise<void> => {
  await post('/v1/auth/webauthn/ceremony-report', { phase, name, message }).catch(() => undefined);
};
/** @public */
export const postWebauthnLoginOptions = (email?: string): Promise<Data> =>
  post('/v1/auth/webauthn/login/options', email ? { email } : {});
/** @public */
export const postWebauthnLoginVerify = (response: unknown): Promise<Data> =>
  post('/v1/auth/webauthn/login/verify', { response });
/** @public */
export const postWebauthnStepUpOptions = (): Promise<Data> => post('/v1/me/webauthn/stepup/options', {});
/** @public */
export const postWebauthnStepUpEnable = (response: unknown): Promise<Data> =>
  post('/v1/me/webauthn/stepup/enable', { response });
/** @public */
export const postWebauthnStepUpDisable = (): Promise<Data> => post('/v1/me/webauthn/stepup/disable', {});
/** @public */
export const fetchWebauthnCredentials = (): Promise<Data> => call('GET', '/v1/me/webauthn/credentials');
/** @public */
export const postWebauthnRemoveCredential = (credential_id: string): Promise<Data> =>
  post('/v1/me/webauthn/credentials/remove', { credential_id });

function post(path: string, body: Data): Promise<Data> {
  return call('POST', path, body);
}

async function call(method: 'GET' | 'POST', path: string, body?: Data): Promise<Data> {
  const schema = filledRecord<Data>();
  return (await callApi(method, path, { body, schema, fallback: GENERAL_APP_ERROR, wording: 'fixed' })).data;
}
