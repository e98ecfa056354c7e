import Ionicons from '@expo/vector-icons/Ionicons';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { loadAsync } from 'expo-font';
import { useEffect } from 'react';

import { updateAppLoadingStatus } from '@/core/app/appLoadingSlice';
import { ProcessStatusEnum } from '@/core/enums';
import { loadFaces, registerFaces } from '@/platform/fonts';
import { useAppDispatch } from '@/store/hooks';

import { AppSplashScreen } from './AppSplashScreen';
import { BACKGROUND_FACES, ESSENTIAL_FACES } from './fontFaces';

/** Loads the fonts in the background; no screen waits for them. */
export function LoadAppFonts() {
  const dispatch = useAppDispatch();

  useEffect(() => {
    async function load() {
      await loadFaces(ESSENTIAL_FACES);
      dispatch(updateAppLoadingStatus(ProcessStatusEnum.COMPLETED));
      await registerFaces(BACKGROUND_FACES);
    }
    load().catch(() => {});
    // Preload the icon fonts, or the icons of the header and the tab bar would pop in one by one.
    loadAsync({ ...Ionicons.font, ...MaterialCommunityIcons.font, ...MaterialIcons.font }).catch(() => {});
  }, [dispatch]);

  return <AppSplashScreen />;
}
