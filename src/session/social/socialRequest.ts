import { SocialProvidersEnum } from '@/core/enums';
import { generateUniqueID } from '@/core/text/freshIds';
import { isObject } from '@/core/text/textUtils';
import { deleteItem, getItem, setItem } from '@/platform/secureStore';

/** The providers that support sign-in through a web page. */
export type BrowserProvider = typeof SocialProvidersEnum.GOOGLE | typeof SocialProvidersEnum.FACEBOOK;

const KEY = 'qlr_social_request_v1';

/**
 * Starts an OAuth request and returns the `state` that its redirect must carry. It is stored, because Android may kill
 * the app while the provider's page is open.
 */
export async function beginSocialRequest(provider: BrowserProvider): Promise<string> {
  const state = generateUniqueID();
  await setItem(KEY, JSON.stringify({ state, provider }));
  return state;
}

/** The provider of the pending request with this `state`, or null. A request can be taken only once. */
export async function takeSocialRequest(state: string): Promise<BrowserProvider | null> {
  const request = await readRequest().catch(() => null);
  if (!isObject(request) || !state || request.state !== state) return null;
  await deleteItem(KEY);
  return request.provider === SocialProvidersEnum.FACEBOOK ? SocialProvidersEnum.FACEBOOK : SocialProvidersEnum.GOOGLE;
}

async function readRequest(): Promise<unknown> {
  return JSON.parse((await getItem(KEY)) ?? 'null');
}
