import { ComingSoon } from '@/shell/frame/ComingSoon';

export default function NotificationSettingsRoute() {
  return <ComingSoon title="Notification settings" />;
}
