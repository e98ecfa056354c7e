/*
 * Connects the notification detail route to `NotificationDetailScreen`, passing no parameters on.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const NotificationDetailScreen = laterScreen((screens) => screens.NotificationDetailScreen);

export default function NotificationDetailRoute() {
  return <NotificationDetailScreen />;
}
