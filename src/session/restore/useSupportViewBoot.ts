import { useEffect } from 'react';
import * as v from 'valibot';

import { callApi } from '@/core/api/callApi';
import { setSupportView } from '@/core/auth/authSlice';
import { launchAddress } from '@/platform/launchAddress';
import { useAppDispatch } from '@/store/hooks';

const supportAccess = v.object({
  access_token: v.pipe(v.string(), v.nonEmpty()),
  read_only: v.literal(true),
  ticket_ref: v.fallback(v.string(), ''),
  expires_at: v.fallback(v.string(), ''),
});

/** Exchanges a support-view code, if the app was opened with one, for a read-only session. */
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

/** Staff open the web app with this code in its URL. On a phone there is never one. */
function takeSupportViewCode(): string | null {
  const [, query = ''] = launchAddress()?.split('?') ?? [];
  return new URLSearchParams(query).get('support_view');
}

function exchangeSupportViewCode(code: string) {
  return callApi('POST', '/v1/support-view/exchange', { body: { code }, schema: supportAccess, fallback: '' }).then(
    ({ data }) => data,
    () => null,
  );
}
