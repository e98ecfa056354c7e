import { useLocalSearchParams } from 'expo-router';

import { paramText } from '@/core/links/paramText';
import { GroupChatScreen } from '@/messaging/screen/GroupChatScreen';

export default function GroupChatRoute() {
  const groupId = paramText(useLocalSearchParams().groupId);
  return <GroupChatScreen key={groupId} groupId={groupId} />;
}
