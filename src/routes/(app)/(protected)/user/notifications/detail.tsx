import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function NotificationDetailRoute() {
  return <ComingSoon title="Notification" />;
}
