import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function MessagesConversationRoute() {
  return <ComingSoon title="Conversation" />;
}
