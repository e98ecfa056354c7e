import { useLocalSearchParams } from 'expo-router';

import { paramText } from '@/core/links/paramText';
import { DMChatScreen } from '@/messaging/screen/DMChatScreen';

export default function MessagesConversationRoute() {
  const conversationId = paramText(useLocalSearchParams().conversationId);
  return <DMChatScreen key={conversationId} conversationId={conversationId} />;
}
