/*
 * Connects the display settings route to `DisplaySettingsScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const DisplaySettingsScreen = laterScreen((screens) => screens.DisplaySettingsScreen);

export default function DisplaySettingsRoute() {
  return <DisplaySettingsScreen />;
}
