/*
 * Connects the messages index route to `ConversationsListScreen`, passing it no props.
 */
import { laterScreen } from '@/shell/later/laterScreen';

const ConversationsListScreen = laterScreen((screens) => screens.ConversationsListScreen);

export default function MessagesIndexRoute() {
  return <ConversationsListScreen />;
}
