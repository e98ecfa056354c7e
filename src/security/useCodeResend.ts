import { useState } from 'react';

import { useAction } from '@/kit/data/useAction';

import { asSecurityFailure } from './securityApi';

/** "Send a new code": sends the request without a code, which the service refuses while it mails one. */
export function useCodeResend(requestWithoutCode: () => Promise<unknown>, onSent: () => void) {
  const [notice, setNotice] = useState<string | null>(null);
  const resend = useAction(
    () => {
      setNotice(null);
      return requestWithoutCode();
    },
    {
      fallback: 'Could not send a new code',
      unconfirmed: 'A new code may be on its way. Use the latest one.',
      onFailure: (caught, text) => {
        const { emailOtpSent } = asSecurityFailure(caught);
        if (emailOtpSent) onSent();
        setNotice(emailOtpSent ? 'A new code is on its way.' : text);
        return true;
      },
    },
  );
  return { notice, setNotice, resend };
}
