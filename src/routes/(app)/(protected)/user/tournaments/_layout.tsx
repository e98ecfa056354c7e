import { Stack } from 'expo-router';

export const unstable_settings = { anchor: 'index', initialRouteName: 'index' };

export default function TournamentsLayout() {
  return (
    <Stack screenOptions={{ headerShown: false }}>
      <Stack.Screen name="index" options={{ title: 'Tournaments' }} />
      <Stack.Screen name="detail" options={{ title: 'Tournament' }} />
      <Stack.Screen name="host" options={{ title: 'Host a game' }} />
      <Stack.Screen name="open-groups/index" options={{ title: 'All open games' }} />
      <Stack.Screen name="open-groups/[tournamentId]" options={{ title: 'Open groups' }} />
    </Stack>
  );
}
