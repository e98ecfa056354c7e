import { Stack } from 'expo-router';

export const unstable_settings = { anchor: 'tickets', initialRouteName: 'tickets' };

export default function SupportStackLayout() {
  return <Stack screenOptions={{ headerShown: false }} />;
}
