/*
 * Serves the group lobby route without passing on the groupId parameter.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const GroupLobbyScreen = laterScreen((screens) => screens.GroupLobbyScreen);

export default function GroupLobbyRoute() {
  return <GroupLobbyScreen />;
}
