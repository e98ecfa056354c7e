/*
 * Stacks the account routes without headers, with `index` as the initial one.
 */
import { AppStack } from '@/shell/frame/AppStack';

export const unstable_settings = { anchor: 'index', initialRouteName: 'index' };

export default function AccountStackLayout() {
  return <AppStack screenOptions={{ headerShown: false }} />;
}
