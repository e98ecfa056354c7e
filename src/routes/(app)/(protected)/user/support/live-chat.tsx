/*
 * Serves the live chat route; the screen gets no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const LiveChatScreen = laterScreen((screens) => screens.LiveChatScreen);

export default function LiveChat() {
  return <LiveChatScreen />;
}
