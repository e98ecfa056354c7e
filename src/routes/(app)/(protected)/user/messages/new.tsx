import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function MessagesNewRoute() {
  return <ComingSoon title="New message" />;
}
