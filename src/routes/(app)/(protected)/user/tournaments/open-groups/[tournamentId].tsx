/*
 * Serves one tournament's open groups without passing on the tournamentId parameter.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const OpenGroupsScreen = laterScreen((screens) => screens.OpenGroupsScreen);

export default function OpenGroupsRoute() {
  return <OpenGroupsScreen />;
}
