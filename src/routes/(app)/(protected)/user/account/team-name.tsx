/*
 * Connects the team-name route to `TeamNameScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const TeamNameScreen = laterScreen((screens) => screens.TeamNameScreen);

export default function AccountTeamNameRoute() {
  return <TeamNameScreen />;
}
