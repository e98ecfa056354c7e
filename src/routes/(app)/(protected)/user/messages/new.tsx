/*
 * Connects the new-message route to `NewConversationScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const NewConversationScreen = laterScreen((screens) => screens.NewConversationScreen);

export default function MessagesNewRoute() {
  return <NewConversationScreen />;
}
