import Ionicons from '@expo/vector-icons/Ionicons';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { loadAsync } from 'expo-font';
import { useEffect } from 'react';

import { updateAppLoadingStatus } from '@/core/settings/appLoadingSlice';
import { ProcessStatusEnum } from '@/core/text/enums';
import { useAppDispatch } from '@/store/hooks';

import { AppSplashScreen } from './AppSplashScreen';
import { BACKGROUND_FACES, ESSENTIAL_FACES } from './fontFaces';

/** Asks for the faces; nothing on screen waits for them. */
export function LoadAppFonts() {
  const dispatch = useAppDispatch();

  useEffect(() => {
    loadAsync(ESSENTIAL_FACES)
      .then(() => {
        dispatch(updateAppLoadingStatus(ProcessStatusEnum.COMPLETED));
        return loadAsync(BACKGROUND_FACES);
      })
      .catch(() => {});
    // The icons of the bars would otherwise appear one by one when the first bar is drawn.
    loadAsync({ ...Ionicons.font, ...MaterialCommunityIcons.font, ...MaterialIcons.font }).catch(() => {});
  }, [dispatch]);

  return <AppSplashScreen />;
}
