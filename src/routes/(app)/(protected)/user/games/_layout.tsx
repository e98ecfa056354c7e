import { Stack } from 'expo-router';

export const unstable_settings = { anchor: 'index', initialRouteName: 'index' };

export default function GamesLayout() {
  return (
    <Stack screenOptions={{ headerShown: false }}>
      <Stack.Screen name="index" options={{ title: 'Games' }} />
      <Stack.Screen name="info/index" />
    </Stack>
  );
}
