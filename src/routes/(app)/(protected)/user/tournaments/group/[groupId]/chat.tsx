import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function GroupChatRoute() {
  return <ComingSoon title="Group chat" picture="prizes" />;
}
