/*
 * Serves the send-gift route with the screen that laterScreen picks.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const SendGiftScreen = laterScreen((screens) => screens.SendGiftScreen);

export default function SendGiftRoute() {
  return <SendGiftScreen />;
}
