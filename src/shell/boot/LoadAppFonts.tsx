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

/** Loads the fonts in the background; no screen waits for them. */
export function LoadAppFonts() {
  const dispatch = useAppDispatch();

  useEffect(() => {
    async function load() {
      await loadAsync(ESSENTIAL_FACES);
      dispatch(updateAppLoadingStatus(ProcessStatusEnum.COMPLETED));
      // Load these one at a time so that they don't compete with the first screens.
      for (const [name, face] of Object.entries(BACKGROUND_FACES)) await loadAsync(name, face).catch(() => {});
    }
    load().catch(() => {});
    // Preload the icon fonts, or the icons of the header and the tab bar would pop in one by one.
    loadAsync({ ...Ionicons.font, ...MaterialCommunityIcons.font, ...MaterialIcons.font }).catch(() => {});
  }, [dispatch]);

  return <AppSplashScreen />;
}
