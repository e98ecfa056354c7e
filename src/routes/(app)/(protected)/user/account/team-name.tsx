import { TeamNameScreen } from '@/account/team-name/TeamNameScreen';

export default function AccountTeamNameRoute() {
  return <TeamNameScreen />;
}
