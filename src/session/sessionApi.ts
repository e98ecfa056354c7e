import { AppClientApi } from '@/core/api/AppClientApi';
import { takeData } from '@/core/api/takeData';
import { APP_AUTH_LOGOUT_ERROR } from '@/core/text/constants';

export async function logoutAuthUser(deviceId: string, body: Readonly<Record<string, unknown>>) {
  const answer = await AppClientApi.setUrl('/v1/auth/logout')
    .setHeader({ device_id: deviceId, device_platform: 'android' })
    .setPostData(body)
    .post();
  return takeData(answer, { message: APP_AUTH_LOGOUT_ERROR });
}
