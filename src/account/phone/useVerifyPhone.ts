/*
 * Holds the state of phone verification and moves it from number to code to the account page. The
 * held answer to the send is what marks the code step, so dropping it returns to the number. A
 * successful check merges the verified number into the user record before leaving; if its answer
 * is lost, the record is read again to decide.
 */
import { useState } from 'react';

import { leaveToAccount } from '@/account/accountRoutes';
import { useUserRecord } from '@/account/useUserRecord';
import { useAction } from '@/kit/data/useAction';
import { useWhenInFront } from '@/kit/data/useWhenInFront';

import { type PhoneAnswer, requestPhoneOtp, verifyPhoneOtp } from './phoneApi';

/**
 * A plus and 10 to 14 digits: +2348012345678 has 13 and passes, 08012345678 fails for want of the
 * plus.
 */
const INTERNATIONAL = /^\+\d{10,14}$/;
const NOT_INTERNATIONAL = 'Enter the number in international format, starting with + and your country code.';

/** Two steps: the number, then the code that the service e-mails for it. */
export function useVerifyPhone() {
  const { user, token, merge, refresh } = useUserRecord();
  const whenInFront = useWhenInFront();
  const [typed, setTyped] = useState<string | null>(null);
  const [sent, setSent] = useState<PhoneAnswer | null>(null);
  const [code, setCode] = useState('');
  const [fieldError, setFieldError] = useState<string | null>(null);
  // Null means untouched, so the stored number shows; a field the player has emptied holds '' and
  // stays empty.
  const phone = typed ?? user?.phone ?? '';

  const request = useAction(
    async () => {
      const number = phone.replace(/\s/g, '');
      if (!INTERNATIONAL.test(number)) return setFieldError(NOT_INTERNATIONAL);
      setFieldError(null);
      const { data } = await requestPhoneOtp(token, number);
      // The service's spelling replaces the typed one, so the check below sends, and compares with
      // the record, the number the code was issued for.
      setTyped(data.phone);
      return setSent(data);
    },
    {
      // Only the answer has the number as the service writes it, so the code that may have come can't be used.
      unconfirmed: "We couldn't confirm that the code was sent. Send another one and use that.",
      onFailure({ field }, message) {
        if (field === 'phone') setFieldError(message);
        return field === 'phone';
      },
    },
  );

  const check = useAction(
    async () => {
      setFieldError(code ? null : 'Enter the code we emailed you.');
      if (!code) return;
      const { data } = await verifyPhoneOtp(token, phone, code);
      merge({ phone: data.phone, is_phone_verified: 'Yes' });
      whenInFront(leaveToAccount);
    },
    {
      async recheck() {
        const record = await refresh();
        // The number is compared too, since the record may still say Yes for an older number that
        // this one was meant to replace.
        return record.is_phone_verified === 'Yes' && record.phone === phone && (() => whenInFront(leaveToAccount));
      },
      onFailure({ field }, message) {
        // `changeNumber` clears the field error, so it has to run before the message is set, or
        // the player would return to the number without a reason.
        if (field === 'phone') changeNumber();
        setFieldError(message);
      },
    },
  );

  function changeNumber() {
    setSent(null);
    setCode('');
    setFieldError(null);
  }

  const typing = (store: (text: string) => void) => (text: string) => {
    store(text);
    setFieldError(null);
  };

  return {
    step: sent ? ('enter-code' as const) : ('enter-number' as const),
    verifiedPhone: user?.is_phone_verified === 'Yes' ? user.phone || 'Your number' : null,
    phone,
    code,
    sentTo: sent?.sent_to || 'your email',
    fieldError,
    bannerError: request.error,
    busy: request.busy || check.busy,
    typePhone: typing(setTyped),
    typeCode: typing(setCode),
    sendCode: request.run,
    verify: check.run,
    changeNumber,
  };
}
