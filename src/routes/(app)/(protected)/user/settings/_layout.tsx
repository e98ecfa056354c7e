/*
 * Stacks the settings routes without headers, with the nested `display/index` as initial route.
 */
import { AppStack } from '@/shell/frame/AppStack';

export const unstable_settings = { anchor: 'display/index', initialRouteName: 'display/index' };

export default function SettingsStackLayout() {
  return <AppStack screenOptions={{ headerShown: false }} />;
}
