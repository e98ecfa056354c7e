import { useState } from 'react';

import { useAction } from '@/kit/data/useAction';

import { EMAIL_CODE_LENGTH } from './EmailCodeField';
import { asSecurityFailure, type SecurityFailure } from './securityApi';

/**
 * The e-mailed code with which a player without a password confirms a change. A request without a code makes the
 * service mail one and refuse; `requestWithoutCode` is that request, for "Send a new code".
 */
export function useEmailCode(requestWithoutCode: () => Promise<unknown>) {
  const [isOpen, setIsOpen] = useState(false);
  const [code, setCode] = useState('');
  const [notice, setNotice] = useState<string | null>(null);

  const resend = useAction(
    () => {
      setNotice(null);
      return requestWithoutCode();
    },
    {
      fallback: 'Could not send a new code',
      onFailure: (caught, text) => {
        const { field, emailOtpSent } = asSecurityFailure(caught);
        const isSent = field === 'email_otp' && emailOtpSent;
        if (isSent) setCode('');
        setNotice(isSent ? 'A new code is on its way.' : text);
        return true;
      },
    },
  );

  /** Returns true when the failure was a step of getting the code, and so is no error to show. */
  function takeFailure({ field, emailOtpSent, message }: SecurityFailure): boolean {
    if (field !== 'email_otp' || (isOpen && !emailOtpSent)) return false;
    setNotice(emailOtpSent ? null : (message ?? null));
    if (emailOtpSent) {
      setIsOpen(true);
      setCode('');
    }
    return true;
  }

  return {
    isOpen,
    /** Empty while the code step is closed. */
    code: isOpen ? code : '',
    isReady: !isOpen || code.length === EMAIL_CODE_LENGTH,
    notice,
    resend,
    setCode,
    takeFailure,
    close: () => setIsOpen(false),
  };
}
