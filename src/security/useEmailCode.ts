import { useState } from 'react';

import { EMAIL_CODE_LENGTH } from './EmailCodeField';
import type { SecurityFailure } from './securityApi';
import { useCodeResend } from './useCodeResend';

/**
 * The e-mailed code with which a player without a password confirms a change. A request without a code makes the
 * service mail one and refuse; `requestWithoutCode` is that request, for "Send a new code".
 */
export function useEmailCode(requestWithoutCode: () => Promise<unknown>) {
  const [isOpen, setIsOpen] = useState(false);
  const [code, setCode] = useState('');
  const { notice, setNotice, resend } = useCodeResend(requestWithoutCode, () => setCode(''));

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
