import { useLocalSearchParams } from 'expo-router';

import { paramText } from '@/core/links/paramText';
import { ConversationInfoScreen } from '@/messaging/info/ConversationInfoScreen';

export default function MessagesConversationInfoRoute() {
  const conversationId = paramText(useLocalSearchParams().conversationId);
  return <ConversationInfoScreen key={conversationId} conversationId={conversationId} />;
}
