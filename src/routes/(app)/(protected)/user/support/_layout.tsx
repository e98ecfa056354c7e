import { Stack } from 'expo-router';

export const unstable_settings = { anchor: 'index', initialRouteName: 'index' };

export default function SupportStackLayout() {
  return <Stack screenOptions={{ headerShown: false }} />;
}
