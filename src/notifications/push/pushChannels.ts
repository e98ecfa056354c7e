import { hasIntentLauncher } from '@/platform/intentLauncher';
import { createPushChannel, type PushChannel } from '@/platform/push';

const SOFT_CHAT_CHANNEL_ID = 'messages_soft';
const SOFT_CHAT_SOUND = 'message_soft.wav';

type Channel = Omit<PushChannel, 'lightColor'>;

const LIGHT_COLOR = '#7032E2';
const CHANNELS: readonly Channel[] = [
  { id: 'default', name: 'Default', importance: 'high', vibration: [0, 250, 250, 250] },
  { id: 'lineup', name: "Today's games", importance: 'default' },
];
const SOFT_CHAT_CHANNEL: Channel = {
  id: SOFT_CHAT_CHANNEL_ID,
  name: 'Messages',
  importance: 'high',
  vibration: [0, 120],
  sound: SOFT_CHAT_SOUND,
};

/** A sound resource can't be asked for. Every installation that has the intent launcher has this sound too. */
function hasSoftChatSound(): boolean {
  return hasIntentLauncher();
}

/** Tells the service which channels it may push to. */
export function deviceCapabilities(): string[] {
  return hasSoftChatSound() ? ['soft_chat_sound'] : [];
}

export function createPushChannels(): void {
  for (const channel of hasSoftChatSound() ? [...CHANNELS, SOFT_CHAT_CHANNEL] : CHANNELS) {
    createPushChannel({ ...channel, lightColor: LIGHT_COLOR }).catch(() => undefined);
  }
}
