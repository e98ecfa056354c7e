/*
 * Connects the how-to-play route to `HowToPlayScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const HowToPlayScreen = laterScreen((screens) => screens.HowToPlayScreen);

export default function HowToPlayRoute() {
  return <HowToPlayScreen />;
}
