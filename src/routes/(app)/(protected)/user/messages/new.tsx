import { NewConversationScreen } from '@/messaging/people/NewConversationScreen';

export default function MessagesNewRoute() {
  return <NewConversationScreen />;
}
