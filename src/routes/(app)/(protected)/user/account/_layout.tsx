import { Stack } from 'expo-router';

export const unstable_settings = { anchor: 'index', initialRouteName: 'index' };

export default function AccountStackLayout() {
  return <Stack screenOptions={{ headerShown: false }} />;
}
