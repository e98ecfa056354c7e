/*
 * Joins the player's stored choice with an asynchronous check. For a signed-in, undecided player
 * the effect reads the secure record first and asks the device only if that record is not theirs.
 */
import { useEffect, useState } from 'react';

import { restoreBiometricEnrolment } from '@/core/auth/authSlice';
import { readBiometricCredential } from '@/core/auth/secureRecords';
import { selectUserId } from '@/core/auth/userId';
import { ItemYesNoEnum } from '@/core/enums';
import { askDeviceBiometrics } from '@/security/biometrics/useDeviceBiometrics';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

type Offer = 'checking' | 'offered' | 'none';

/** Whether to offer biometric sign-in: the player has not decided, and the phone has a biometric to use. */
export function useBiometricOffer(): Offer {
  const dispatch = useAppDispatch();
  const isLoggedIn = useAppSelector((state) => state.auth.isLoggedIn);
  const userId = useAppSelector(selectUserId);
  const choice = useAppSelector((state) => state.auth.enabledBiometricAuth);
  const isDecided = choice === ItemYesNoEnum.YES || choice === ItemYesNoEnum.NO;
  const [offer, setOffer] = useState<Offer>('checking');

  useEffect(() => {
    async function check() {
      const stored = await readBiometricCredential();
      // After a match `offer` stays 'checking'. The restored enrolment counts as a decided choice,
      // and that turns the answer to 'none'.
      if (stored?.userId === userId) dispatch(restoreBiometricEnrolment(stored.credential));
      else setOffer((await askDeviceBiometrics()) === 'enrolled' ? 'offered' : 'none');
    }
    if (isLoggedIn && !isDecided) void check();
  }, [dispatch, isLoggedIn, isDecided, userId]);

  // The choice outranks the state, so a check that ends late can't bring the offer back.
  return isDecided ? 'none' : offer;
}
