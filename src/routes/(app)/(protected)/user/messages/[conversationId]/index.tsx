/*
 * Opens the chat for the conversation named in the address.
 */
import { useLocalSearchParams } from 'expo-router';

import { paramText } from '@/core/links/paramText';
import { laterScreen } from '@/shell/later/laterScreen';

const DMChatScreen = laterScreen((screens) => screens.DMChatScreen);

export default function MessagesConversationRoute() {
  const conversationId = paramText(useLocalSearchParams().conversationId);
  // The key remounts the screen for another conversation, so no state carries over.
  return <DMChatScreen key={conversationId} conversationId={conversationId} />;
}
