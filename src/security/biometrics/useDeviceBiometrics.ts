import { useEffect, useState } from 'react';

import { readTransactionBiometricCredential } from '@/core/auth/secureRecords';
import { selectUserId } from '@/core/auth/userId';
import { ItemYesNoEnum } from '@/core/enums';
import { hasBiometricHardware, isBiometricEnrolled } from '@/platform/biometrics';
import { useAppSelector } from '@/store/hooks';

export type DeviceBiometrics = 'unsupported' | 'notEnrolled' | 'enrolled';

/** What this phone can do; null until it has answered. */
export function useDeviceBiometrics(): DeviceBiometrics | null {
  const [device, setDevice] = useState<DeviceBiometrics | null>(null);
  useEffect(() => void askDeviceBiometrics().then(setDevice), []);
  return device;
}

/** Whether this phone holds the signed-in player's transaction credential; null until it has been read, which waits for an enrolment. */
export function useTransactionCredential() {
  const userId = useAppSelector(selectUserId);
  const isEnrolled = useAppSelector((state) => state.auth.user?.transaction_biometric_set === ItemYesNoEnum.YES);
  const [isStored, setIsStored] = useState<boolean | null>(null);

  useEffect(() => {
    if (!isEnrolled) return undefined;
    let isCurrent = true;
    void readTransactionBiometricCredential(userId).then((stored) => isCurrent && setIsStored(stored !== null));
    return () => {
      isCurrent = false;
    };
  }, [userId, isEnrolled]);

  return { isStored, setIsStored };
}

export async function askDeviceBiometrics(): Promise<DeviceBiometrics> {
  if (!(await hasBiometricHardware())) return 'unsupported';
  return (await isBiometricEnrolled()) ? 'enrolled' : 'notEnrolled';
}
