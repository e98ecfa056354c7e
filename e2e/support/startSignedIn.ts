import type { Page } from '@playwright/test';

import type { ServiceControl } from './serviceControl';

const DEVICE_ID = 'journey-device';

/** The page starts as after an earlier sign-in: the session already lies in the browser's storage. */
export async function startSignedIn(page: Page, service: ServiceControl, email?: string): Promise<void> {
  const { access_token, refresh_token } = await service.session(DEVICE_ID, email);
  const session = { token: access_token, refreshToken: refresh_token, isLoggedIn: true, deviceId: DEVICE_ID };
  await page.addInitScript(
    ([deviceId, record]) => {
      // Later page loads of the journey keep what the app has made of it.
      if (localStorage.getItem('journey') !== null) return;
      localStorage.setItem('journey', 'signed in');
      localStorage.setItem('qlr_device_id_v1', deviceId);
      localStorage.setItem('qlr_auth_tokens_v1', record);
    },
    [DEVICE_ID, JSON.stringify(session)] as const,
  );
}
