import { NotificationsScreen } from '@/notifications/centre/NotificationsScreen';

export default function NotificationsIndexRoute() {
  return <NotificationsScreen />;
}
