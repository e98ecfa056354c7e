import { useLocalSearchParams } from 'expo-router';

import { paramText } from '@/core/links/paramText';
import { GroupInfoScreen } from '@/tournaments/info/GroupInfoScreen';

export default function GroupInfoRoute() {
  return <GroupInfoScreen groupId={paramText(useLocalSearchParams().groupId)} />;
}
