/*
 * Reads groupId from the route and passes it as text to the info screen, without a remounting key.
 */
import { useLocalSearchParams } from 'expo-router';

import { paramText } from '@/core/links/paramText';
import { laterScreen } from '@/shell/later/laterScreen';

const GroupInfoScreen = laterScreen((screens) => screens.GroupInfoScreen);

export default function GroupInfoRoute() {
  return <GroupInfoScreen groupId={paramText(useLocalSearchParams().groupId)} />;
}
