import Ionicons from '@expo/vector-icons/Ionicons';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { loadAsync } from 'expo-font';
import { useEffect } from 'react';

import { updateAppLoadingStatus } from '@/core/app/appLoadingSlice';
import { ProcessStatusEnum } from '@/core/enums';
import { useAppDispatch } from '@/store/hooks';

import { AppSplashScreen } from './AppSplashScreen';
import { BACKGROUND_FACES, ESSENTIAL_FACES } from './fontFaces';

/** Asks for the faces; nothing on screen waits for them. */
export function LoadAppFonts() {
  const dispatch = useAppDispatch();

  useEffect(() => {
    async function load() {
      await loadAsync(ESSENTIAL_FACES);
      dispatch(updateAppLoadingStatus(ProcessStatusEnum.COMPLETED));
      // One at a time: all at once would hold up the first screens.
      for (const [name, face] of Object.entries(BACKGROUND_FACES)) await loadAsync(name, face).catch(() => {});
    }
    load().catch(() => {});
    // The icons of the bars would otherwise appear one by one when the first bar is drawn.
    loadAsync({ ...Ionicons.font, ...MaterialCommunityIcons.font, ...MaterialIcons.font }).catch(() => {});
  }, [dispatch]);

  return <AppSplashScreen />;
}
