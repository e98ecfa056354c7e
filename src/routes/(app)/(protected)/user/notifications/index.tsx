import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function NotificationsIndexRoute() {
  return <ComingSoon title="Notifications" />;
}
