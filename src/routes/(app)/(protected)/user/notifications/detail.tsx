import { NotificationDetailScreen } from '@/notifications/centre/NotificationDetailScreen';

export default function NotificationDetailRoute() {
  return <NotificationDetailScreen />;
}
