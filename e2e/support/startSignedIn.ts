import type { Page } from '@playwright/test';

import { dbConfig } from '../../src/core/device/dbConfig';
import type { ServiceControl } from './serviceControl';

/** The page starts as after an earlier sign-in: the tokens and the user's record already lie in the browser's storage. */
export async function startSignedIn(
  page: Page,
  service: ServiceControl,
  email?: string,
  // A device holds one session, so two players of one journey need a device each.
  deviceId = email ? `journey-device-${email.split('@')[0]}` : 'journey-device',
): Promise<void> {
  const { access_token, refresh_token, user } = await service.session(deviceId, email);
  const tokens = { userId: user.id, token: access_token, refreshToken: refresh_token, isLoggedIn: true, deviceId };
  const row = { id: 'journey', uniqueHash: 'journey', entityId: 'auth', value: { user, deviceId } };
  await page.addInitScript(
    (stored) => {
      // Later page loads of the journey keep what the app has made of it.
      if (localStorage.getItem('journey') !== null) return;
      localStorage.setItem('journey', 'signed in');
      localStorage.setItem('qlr_device_id_v1', stored.tokens.deviceId);
      localStorage.setItem('qlr_auth_tokens_v1', JSON.stringify(stored.tokens));
      // The app's own opening waits for this one, and then adds the table's indexes.
      const opening = indexedDB.open(stored.dbName, 1);
      opening.addEventListener('upgradeneeded', () =>
        opening.result.createObjectStore(stored.appStoreTableName, { keyPath: 'id' }).add(stored.row),
      );
      opening.addEventListener('success', () => opening.result.close());
    },
    { ...dbConfig, tokens, row },
  );
}
