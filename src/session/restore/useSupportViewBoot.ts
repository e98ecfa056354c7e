import { useEffect } from 'react';

import { AppClientApi } from '@/core/api/AppClientApi';
import { setSupportView } from '@/core/auth/authSlice';
import { isString } from '@/core/text/textUtils';
import { launchAddress } from '@/platform/launchAddress';
import { useAppDispatch } from '@/store/hooks';

type SupportAccess = {
  readonly access_token?: unknown;
  readonly read_only?: unknown;
  readonly ticket_ref?: unknown;
  readonly expires_at?: unknown;
};

/** Opens the read-only view that a support code stands for. */
export function useSupportViewBoot(): void {
  const dispatch = useAppDispatch();
  useEffect(() => {
    async function boot() {
      const code = takeSupportViewCode();
      const access = code ? await exchangeSupportViewCode(code) : null;
      if (!access) return;
      dispatch(
        setSupportView({ token: access.access_token, ticketRef: access.ticket_ref, expiresAt: access.expires_at }),
      );
    }
    void boot();
  }, [dispatch]);
}

/** Staff open the web app with such a code in its address; a phone is never handed one. */
function takeSupportViewCode(): string | null {
  const [, query = ''] = launchAddress()?.split('?') ?? [];
  return new URLSearchParams(query).get('support_view');
}

async function exchangeSupportViewCode(code: string) {
  try {
    const { data } = await AppClientApi.setUrl('/v1/support-view/exchange').setPostData({ code }).post<SupportAccess>();
    const { access_token, read_only, ticket_ref, expires_at } = data.data ?? {};
    if (!isString(access_token) || !access_token || read_only !== true) return null;
    return { access_token, ticket_ref: text(ticket_ref), expires_at: text(expires_at) };
  } catch {
    return null;
  }
}

function text(value: unknown): string {
  return isString(value) ? value : '';
}
