import { router } from 'expo-router';
import { useState } from 'react';

import { showAlert } from '@/core/app/appModalsSlice';
import { AppModalsStoreAlertTypeEnum } from '@/core/enums';
import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { useAppDispatch } from '@/store/hooks';

const RETURN_MS = 600;

/** The success alert that has no button and hides itself. */
export const savedAlert = (message: string) =>
  showAlert({
    message,
    type: AppModalsStoreAlertTypeEnum.SUCCESS,
    title: '',
    titleIcon: 'check-circle-outline',
    hideButton: true,
    confirmText: 'Ok',
  });

/** Announces a saved change and returns to the security settings, unless the player has left the screen by then. */
export function useSavedReturn() {
  const dispatch = useAppDispatch();
  const [isSaved, setIsSaved] = useState(false);

  useWhileFocused(() => {
    if (!isSaved) return undefined;
    const timer = setTimeout(() => router.dismissTo('/user/security'), RETURN_MS);
    return () => clearTimeout(timer);
  }, [isSaved]);

  function announce(message: string): void {
    dispatch(savedAlert(message));
    setIsSaved(true);
  }

  return { isSaved, announce };
}
