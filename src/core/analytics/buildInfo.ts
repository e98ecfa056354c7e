import { PLAYER_WALLET_CURRENCIES, type WalletCurrency } from '@/core/money/currencies';
import { APP_VERSION, IS_STORE_BUILD } from '@/core/settings/settings';
import { dotted } from '@/core/text/dotted';
import { applicationId, nativeBuild, nativeVersion, runningUpdate } from '@/platform/appInfo';

export { APP_VERSION, IS_STORE_BUILD };
export const NATIVE_BUILD = nativeBuild().trim();
export const NATIVE_APP_ID = applicationId().trim();
export const NATIVE_VERSION = (nativeVersion() || APP_VERSION).trim();
export const RELEASE_PLATFORM = 'android';

/** The request header that names this build's distribution channel. */
export const APP_CHANNEL_HEADER = 'x-app-channel';
export const APP_CHANNEL = IS_STORE_BUILD ? 'play' : 'web';

/** The currencies in which a player may open a wallet. */
export const ADDABLE_CURRENCIES: readonly WalletCurrency[] = IS_STORE_BUILD ? ['NGN'] : PLAYER_WALLET_CURRENCIES;

/** The id of the running over-the-air update, or empty when none runs. */
function currentUpdateId(): string {
  return runningUpdate()?.id.trim() ?? '';
}

function currentUpdateCreatedAt(): string {
  return runningUpdate()?.createdAt?.toISOString() ?? '';
}

function currentReleaseKey(): string {
  const id = currentUpdateId();
  return id ? `ota:${id}` : `native:${APP_VERSION}`;
}

/** The URL query that describes this build, so the service can tell whether a newer release applies to it. */
export function releaseQuery(): string {
  return new URLSearchParams({
    platform: RELEASE_PLATFORM,
    version: APP_VERSION,
    release_key: currentReleaseKey(),
    update_created_at: currentUpdateCreatedAt(),
    store_build: String(IS_STORE_BUILD),
    build: NATIVE_BUILD,
    app_id: NATIVE_APP_ID,
  }).toString();
}

/** "1.0.2 · 3f2a9c1b · 2026-05-04", or "1.0.2 · embedded" without an update. */
export function releaseLabel(): string {
  const id = currentUpdateId();
  const update = id ? [id.slice(0, 8), currentUpdateCreatedAt().slice(0, 10)] : ['embedded'];
  return dotted(APP_VERSION || '—', ...update);
}
