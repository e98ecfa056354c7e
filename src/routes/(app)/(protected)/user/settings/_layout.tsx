import { Stack } from 'expo-router';

export const unstable_settings = { anchor: 'display/index', initialRouteName: 'display/index' };

export default function SettingsStackLayout() {
  return <Stack screenOptions={{ headerShown: false }} />;
}
