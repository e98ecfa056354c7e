import { GroupLobbyScreen } from '@/tournaments/lobby/GroupLobbyScreen';

export default function GroupLobbyRoute() {
  return <GroupLobbyScreen />;
}
