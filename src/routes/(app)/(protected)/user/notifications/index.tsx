/*
 * Connects the notifications index route to `NotificationsScreen`, passing no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const NotificationsScreen = laterScreen((screens) => screens.NotificationsScreen);

export default function NotificationsIndexRoute() {
  return <NotificationsScreen />;
}
