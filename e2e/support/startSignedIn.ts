import type { Page } from '@playwright/test';

import type { ServiceControl } from './serviceControl';

/** The page starts as after an earlier sign-in: the session already lies in the browser's storage. */
export async function startSignedIn(page: Page, service: ServiceControl, email?: string): Promise<void> {
  // A device holds one session, so two players of one journey need a device each.
  const device = email ? `journey-device-${email.split('@')[0]}` : 'journey-device';
  const { access_token, refresh_token } = await service.session(device, email);
  const session = { token: access_token, refreshToken: refresh_token, isLoggedIn: true, deviceId: device };
  await page.addInitScript(
    ([deviceId, record]) => {
      // Later page loads of the journey keep what the app has made of it.
      if (localStorage.getItem('journey') !== null) return;
      localStorage.setItem('journey', 'signed in');
      localStorage.setItem('qlr_device_id_v1', deviceId);
      localStorage.setItem('qlr_auth_tokens_v1', record);
    },
    [device, JSON.stringify(session)] as const,
  );
}
