import { NotificationSettingsScreen } from '@/notifications/settings/NotificationSettingsScreen';

export default function NotificationSettingsRoute() {
  return <NotificationSettingsScreen />;
}
