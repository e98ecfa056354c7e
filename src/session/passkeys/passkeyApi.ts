import { AppClientApi } from '@/core/api/AppClientApi';
import { takeData } from '@/core/api/takeData';
import { getDeviceId } from '@/core/auth/deviceIdentity';
import { GENERAL_APP_ERROR } from '@/core/constants';

type Data = Readonly<Record<string, unknown>>;

// The service's passkey calls, for a form of the app that can run the browser's side of the ceremony.

/** @public */
export const postWebauthnRegisterOptions = (device_label: string, any_authenticator = false): Promise<Data> =>
  post('/v1/auth/webauthn/register/options', { device_label, any_authenticator });
/** @public */
export const postWebauthnRegisterVerify = (response: unknown, device_label: string): Promise<Data> =>
  post('/v1/auth/webauthn/register/verify', { response, device_label });
/**
 * Tells the service how a ceremony went; nobody waits for it.
 *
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
export const fetchWebauthnCredentials = async (): Promise<Data> =>
  dataOf(await builder('/v1/me/webauthn/credentials').get<Data>());
/** @public */
export const postWebauthnRemoveCredential = (credential_id: string): Promise<Data> =>
  post('/v1/me/webauthn/credentials/remove', { credential_id });

async function post(path: string, body: Data): Promise<Data> {
  return dataOf(await builder(path).setPostData(body).post<Data>());
}

function builder(path: string) {
  return AppClientApi.setUrl(path).setHeader({ device_id: getDeviceId(), device_platform: 'android' });
}

async function dataOf(answer: Parameters<typeof takeData<Data>>[0]): Promise<Data> {
  return (await takeData(answer, new Error(GENERAL_APP_ERROR))).data;
}
