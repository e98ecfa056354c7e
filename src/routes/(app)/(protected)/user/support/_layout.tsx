/*
 * Stacks the support routes without headers, with `tickets` as the initial one.
 */
import { AppStack } from '@/shell/frame/AppStack';

export const unstable_settings = { anchor: 'tickets', initialRouteName: 'tickets' };

export default function SupportStackLayout() {
  return <AppStack screenOptions={{ headerShown: false }} />;
}
