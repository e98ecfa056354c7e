import { signupExtras } from '@/core/analytics/signupMemory';
import { setLoginProcessing } from '@/core/auth/authSlice';
import { detectCountry } from '@/core/auth/detectCountry';
import { APP_SOCIAL_LOGIN_CALLBACK_ERROR } from '@/core/constants';
import { SocialProvidersEnum } from '@/core/enums';
import { API_BASE_URL } from '@/core/settings/settings';
import { isString } from '@/core/text/textUtils';
import { openAuthBrowser, returnAddress } from '@/platform/authBrowser';
import { signInWithNativeFacebook } from '@/platform/facebookSignIn';
import { signInWithNativeGoogle } from '@/platform/googleSignIn';
import { completeSignIn, showSignInError } from '@/session/completeSignIn';
import { completeSocialLogin } from '@/session/sessionApi';
import type { AppStore } from '@/store/makeStore';

import { beginSocialRequest, takeSocialRequest, type BrowserProvider } from './socialRequest';

/** The parameters of a provider's redirect URL. */
type Returned = { readonly code?: unknown; readonly state?: unknown; readonly login_provider?: unknown };

const BROWSER_REQUESTS = {
  google: { scope: 'openid profile email', login_provider: 'google' },
  facebook: { scope: 'public_profile email', loginProvider: 'facebook' },
} as const;

/**
 * The last OAuth code handled. A redirect arrives twice: as the browser's result and as a link to the sign-in screen.
 */
let lastCode = '';

/** Signs in with the provider's native SDK or, when there is none, on its web page. */
export async function handleSocialLogin(
  store: AppStore,
  provider: BrowserProvider,
  options: { readonly forceAccountChooser?: boolean } = {},
): Promise<void> {
  const isGoogle = provider === SocialProvidersEnum.GOOGLE;
  const result = await (isGoogle ? signInWithNativeGoogle() : signInWithNativeFacebook(options));
  if (!result.available) return signInOnPage(store, provider);
  if (result.ok) return signIn(store, provider, { [isGoogle ? 'identity_token' : 'access_token']: result.token });
  if (!result.cancelled) showSignInError(store, result.message);
}

/** Exchanges the code of an OAuth redirect for a session, provided that this app started the request. */
export async function completeOAuthCode(store: AppStore, { code, state, login_provider }: Returned): Promise<void> {
  if (!isString(code) || !code || code === lastCode || store.getState().auth.isLoginProcessing) return;
  lastCode = code;
  const provider = isString(state) ? await takeSocialRequest(state) : null;
  // Use the provider of the stored request, and reject a link that names an unknown provider.
  if (!provider || (login_provider && !isProvider(login_provider))) {
    showSignInError(store, APP_SOCIAL_LOGIN_CALLBACK_ERROR);
    return;
  }
  await signIn(store, provider, { code, state });
}

async function signInOnPage(store: AppStore, provider: BrowserProvider): Promise<void> {
  try {
    const query = new URLSearchParams({
      client_id: provider,
      redirect_uri: returnAddress(),
      response_type: 'code',
      state: await beginSocialRequest(provider),
      ...BROWSER_REQUESTS[provider],
    });
    const link = await openAuthBrowser(`${API_BASE_URL}/v1/auth/social-login/authorize?${query}`);
    if (link !== null) await completeOAuthCode(store, Object.fromEntries(new URL(link).searchParams));
  } catch (error) {
    console.warn(`The page of ${provider} did not open:`, error);
    showSignInError(store, APP_SOCIAL_LOGIN_CALLBACK_ERROR);
  }
}

async function signIn(
  store: AppStore,
  provider: BrowserProvider,
  proof: Readonly<Record<string, unknown>>,
): Promise<void> {
  store.dispatch(setLoginProcessing(true));
  await completeSignIn(store, {
    fallback: APP_SOCIAL_LOGIN_CALLBACK_ERROR,
    request: async () =>
      completeSocialLogin(provider, store.getState().auth.deviceId, {
        ...proof,
        loginProvider: provider,
        country_code: (await detectCountry()) ?? 'NG',
        ...signupExtras(),
        marketing_opt_in: true,
      }),
  });
  store.dispatch(setLoginProcessing(false));
}

function isProvider(value: unknown): boolean {
  return Object.values(SocialProvidersEnum).some((provider) => provider === value);
}
