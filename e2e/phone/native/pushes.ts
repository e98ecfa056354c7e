/*
 * Answers what the app asks about pushes: the permission, the device token, the server
 * registration and the last tap. The permission and the registration are entries in the phone's
 * stored secrets, so they outlast the app. `lastTap` is what `tapPush` and the app's own question
 * for the last response share.
 */
import { elsewhere } from './app';
import { host, type Push } from './host';
import { answer, EventEmitter } from './lenient';
import { after, guarded, later } from './time';

const { device } = host;
const { secrets } = host.storage;
const [PERMISSION, REGISTRATION] = ['pushes are allowed', 'registration for pushes'];
const DEVICE_TOKEN = 'device-token';

/**
 * Each call makes a new identifier and takes the phone's current time, so two taps on the same
 * push count as two responses.
 */
const responseTo = ({ title, body, data }: Push) => ({
  actionIdentifier: 'expo.modules.notifications.actions.DEFAULT',
  notification: {
    date: Date.now(),
    request: {
      identifier: host.randomUUID(),
      trigger: { type: 'push', channelId: 'default' },
      content: { title, body, dataString: JSON.stringify(data) },
    },
  },
});
/** A push that has started the app comes as no event: the app asks for it. */
let lastTap = device.push && responseTo(device.push);

/**
 * Only the presence of the entry counts, not its value. Without it the status is "undetermined"
 * and never "denied", so the app may still ask.
 */
async function readPermission() {
  const granted = secrets.has(PERMISSION);
  return { status: granted ? 'granted' : 'undetermined', granted, canAskAgain: true, expires: 'never' };
}

const taps = Object.assign(new EventEmitter(), {
  getLastNotificationResponse: () => lastTap,
  clearLastNotificationResponse: () => void (lastTap = null),
});
/**
 * The token reaches the app twice: as the answer to the call and, 10 ms later, as an event.
 * Offline the call rejects with a code and no event follows.
 */
const tokens = Object.assign(new EventEmitter(), {
  async getDevicePushTokenAsync() {
    if (!device.isOnline) throw Object.assign(new Error('SERVICE_NOT_AVAILABLE'), { code: 'E_REGISTRATION_FAILED' });
    later(() => tokens.emit('onDevicePushToken', { devicePushToken: DEVICE_TOKEN }), 10);
    return DEVICE_TOKEN;
  },
});

export function tapPush(push: Push): void {
  // Set before the event goes out, so that a listener which asks for the last response gets this
  // one.
  lastTap = responseTo(push);
  guarded(() => taps.emit('onDidReceiveNotificationResponse', lastTap));
}

export const pushModules = {
  ExpoNotificationChannelManager: { getNotificationChannelsAsync: answer([]) },
  ExpoNotificationPermissionsModule: {
    getPermissionsAsync: readPermission,
    /** Android tells the answer after the app is active again. */
    async requestPermissionsAsync() {
      await elsewhere('permission');
      await after(50);
      // Stored only after both waits, so a permission read while the prompt is open still finds
      // nothing granted.
      secrets.set(PERMISSION, 'yes');
      return readPermission();
    },
  },
  ExpoNotificationsEmitter: taps,
  ExpoPushTokenManager: tokens,
  NotificationsServerRegistrationModule: {
    getInstallationIdAsync: async () => host.randomUUID(),
    getRegistrationInfoAsync: async () => secrets.get(REGISTRATION) ?? null,
    setRegistrationInfoAsync: async (info: string) => void secrets.set(REGISTRATION, info),
  },
};
