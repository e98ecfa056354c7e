/*
 * Declares the stack for the tournament routes, with the shared header hidden and a title set for
 * each listed screen.
 */
import { AppStack } from '@/shell/frame/AppStack';

/**
 * Naming index here puts it beneath a deep-linked screen, so back has somewhere to go.
 */
export const unstable_settings = { anchor: 'index', initialRouteName: 'index' };

export default function TournamentsLayout() {
  return (
    <AppStack screenOptions={{ headerShown: false }}>
      <AppStack.Screen name="index" options={{ title: 'Tournaments' }} />
      <AppStack.Screen name="detail" options={{ title: 'Tournament' }} />
      <AppStack.Screen name="host" options={{ title: 'Host a game' }} />
      <AppStack.Screen name="open-groups/index" options={{ title: 'All open games' }} />
      <AppStack.Screen name="open-groups/[tournamentId]" options={{ title: 'Open groups' }} />
    </AppStack>
  );
}
