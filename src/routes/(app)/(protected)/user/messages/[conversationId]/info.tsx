/*
 * Opens the info screen for the conversation named in the address.
 */
import { useLocalSearchParams } from 'expo-router';

import { paramText } from '@/core/links/paramText';
import { laterScreen } from '@/shell/later/laterScreen';

const ConversationInfoScreen = laterScreen((screens) => screens.ConversationInfoScreen);

export default function MessagesConversationInfoRoute() {
  const conversationId = paramText(useLocalSearchParams().conversationId);
  // Keyed by conversation, so a changed id starts with fresh screen state.
  return <ConversationInfoScreen key={conversationId} conversationId={conversationId} />;
}
