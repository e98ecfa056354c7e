import { useEffect, useState } from 'react';

import { restoreBiometricEnrolment } from '@/core/auth/authSlice';
import { readBiometricCredential } from '@/core/auth/secureRecords';
import { ItemYesNoEnum } from '@/core/enums';
import { hasBiometricHardware, isBiometricEnrolled } from '@/platform/biometrics';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

/** Whether to offer biometric sign-in: the player has not decided, and the phone has a biometric to use. */
export function useBiometricOffer(): boolean {
  const dispatch = useAppDispatch();
  const isLoggedIn = useAppSelector((state) => state.auth.isLoggedIn);
  const choice = useAppSelector((state) => state.auth.enabledBiometricAuth);
  const isDecided = choice === ItemYesNoEnum.YES || choice === ItemYesNoEnum.NO;
  const [isOffered, setOffered] = useState(false);

  useEffect(() => {
    async function check() {
      const credential = await readBiometricCredential();
      if (credential) dispatch(restoreBiometricEnrolment(credential));
      else if ((await hasBiometricHardware()) && (await isBiometricEnrolled())) setOffered(true);
    }
    if (isLoggedIn && !isDecided) void check();
  }, [dispatch, isLoggedIn, isDecided]);

  return isOffered && !isDecided;
}
