/*
 * Stacks the play routes with a fade and no header, starting from `index`.
 */
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { AppStack } from '@/shell/frame/AppStack';

export const unstable_settings = { anchor: 'index', initialRouteName: 'index' };

export default function PlayLayout() {
  // The theme's background colour lies behind the screens' content.
  const { colors } = useAppTheme();
  return (
    <AppStack
      screenOptions={{
        headerShown: false,
        animation: 'fade',
        freezeOnBlur: true,
        contentStyle: { backgroundColor: colors.background },
      }}
    />
  );
}
