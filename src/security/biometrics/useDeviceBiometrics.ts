import { useEffect, useState } from 'react';

import { readTransactionBiometricCredential } from '@/core/auth/secureRecords';
import { selectUserId } from '@/core/auth/userId';
import { hasBiometricHardware, isBiometricEnrolled } from '@/platform/biometrics';
import { useAppSelector } from '@/store/hooks';

export type DeviceBiometrics = 'unsupported' | 'notEnrolled' | 'enrolled';

/** What this phone can do; null until it has answered. */
export function useDeviceBiometrics(): DeviceBiometrics | null {
  const [device, setDevice] = useState<DeviceBiometrics | null>(null);
  useEffect(() => void askDevice().then(setDevice), []);
  return device;
}

/** Whether this phone holds the signed-in player's transaction credential; null until it has been read. */
export function useTransactionCredential() {
  const userId = useAppSelector(selectUserId);
  const enrolment = useAppSelector((state) => state.auth.user?.transaction_biometric_set);
  const [isStored, setIsStored] = useState<boolean | null>(null);

  useEffect(() => {
    let isCurrent = true;
    void readTransactionBiometricCredential(userId).then((stored) => isCurrent && setIsStored(stored !== null));
    return () => {
      isCurrent = false;
    };
  }, [userId, enrolment]);

  return { isStored, setIsStored };
}

async function askDevice(): Promise<DeviceBiometrics> {
  if (!(await hasBiometricHardware())) return 'unsupported';
  return (await isBiometricEnrolled()) ? 'enrolled' : 'notEnrolled';
}
