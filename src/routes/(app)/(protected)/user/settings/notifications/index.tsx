/*
 * Connects the notification settings route to `NotificationSettingsScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const NotificationSettingsScreen = laterScreen((screens) => screens.NotificationSettingsScreen);

export default function NotificationSettingsRoute() {
  return <NotificationSettingsScreen />;
}
