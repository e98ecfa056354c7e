import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function MessagesConversationInfoRoute() {
  return <ComingSoon title="Conversation info" />;
}
