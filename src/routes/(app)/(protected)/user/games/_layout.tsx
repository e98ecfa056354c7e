/*
 * Stacks the games routes without headers, starting from `index`, which is the only one titled
 * here.
 */
import { AppStack } from '@/shell/frame/AppStack';

export const unstable_settings = { anchor: 'index', initialRouteName: 'index' };

export default function GamesLayout() {
  return (
    <AppStack screenOptions={{ headerShown: false }}>
      <AppStack.Screen name="index" options={{ title: 'Games' }} />
      <AppStack.Screen name="info/index" />
    </AppStack>
  );
}
