import { Stack } from 'expo-router';

import { useAppTheme } from '@/kit/theme/useAppTheme';

export const unstable_settings = { anchor: 'index', initialRouteName: 'index' };

export default function PlayLayout() {
  const { colors } = useAppTheme();
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        animation: 'fade',
        freezeOnBlur: true,
        contentStyle: { backgroundColor: colors.background },
      }}
    />
  );
}
