import { DisplaySettingsScreen } from '@/notifications/display/DisplaySettingsScreen';

export default function DisplaySettingsRoute() {
  return <DisplaySettingsScreen />;
}
