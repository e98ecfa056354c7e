import { ConversationsListScreen } from '@/messaging/list/ConversationsListScreen';

export default function MessagesIndexRoute() {
  return <ConversationsListScreen />;
}
