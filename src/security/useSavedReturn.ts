import { router } from 'expo-router';
import { useState } from 'react';

import { useWhileFocused } from '@/kit/data/useWhileFocused';
import { savedAlert } from '@/kit/messages/savedAlert';
import { useAppDispatch } from '@/store/hooks';

const RETURN_MS = 600;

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
