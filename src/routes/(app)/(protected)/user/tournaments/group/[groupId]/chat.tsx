/*
 * Reads the group id from the route and hands it to the chat screen.
 */
import { useLocalSearchParams } from 'expo-router';

import { paramText } from '@/core/links/paramText';
import { laterScreen } from '@/shell/later/laterScreen';

const GroupChatScreen = laterScreen((screens) => screens.GroupChatScreen);

export default function GroupChatRoute() {
  const groupId = paramText(useLocalSearchParams().groupId);
  // The key remounts the screen when groupId changes, so no local state carries over between
  // groups.
  return <GroupChatScreen key={groupId} groupId={groupId} />;
}
