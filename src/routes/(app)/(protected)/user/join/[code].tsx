import { useLocalSearchParams } from 'expo-router';

import { paramText } from '@/core/links/paramText';
import { JoinByInviteScreen } from '@/tournaments/invite/JoinByInviteScreen';

export default function JoinByInviteRoute() {
  return <JoinByInviteScreen code={paramText(useLocalSearchParams().code).toUpperCase()} />;
}
