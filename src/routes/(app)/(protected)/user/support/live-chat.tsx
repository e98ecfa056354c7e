import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function LiveChat() {
  return <ComingSoon title="Live Chat" />;
}
