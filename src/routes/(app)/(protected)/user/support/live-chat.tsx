import { LiveChatScreen } from '@/account/support/thread/LiveChatScreen';

export default function LiveChat() {
  return <LiveChatScreen />;
}
