import * as Notifications from 'expo-notifications';

export type PushPermission = {
  /** "granted", "denied" or "undetermined"; "unavailable" where there is no push. */
  readonly status: string;
  readonly canAskAgain: boolean;
};

export type PushChannel = {
  readonly id: string;
  readonly name: string;
  readonly importance: 'high' | 'default';
  /** Milliseconds off and on in turn; none for a channel that does not vibrate. */
  readonly vibration?: readonly number[];
  /** A sound resource of the Android project in place of the system's sound. */
  readonly sound?: string;
  readonly lightColor: string;
};

export type PushTap = { readonly id: string | undefined; readonly deepLink: unknown };

export const readPushPermission = (): Promise<PushPermission> => Notifications.getPermissionsAsync();
export const askPushPermission = (): Promise<PushPermission> => Notifications.requestPermissionsAsync();

export async function fetchPushToken(projectId: string): Promise<string> {
  return (await Notifications.getExpoPushTokenAsync(projectId ? { projectId } : {})).data;
}

/** Calls the listener when the native device token, from which the push token is derived, changes. */
export function subscribeDeviceToken(listener: (token: string) => void): () => void {
  const subscription = Notifications.addPushTokenListener(({ data }) => listener(String(data)));
  return () => subscription.remove();
}

/** A push that arrives while the app is open goes to the system's list, without a banner over the app. */
export function listForegroundPushes(): void {
  Notifications.setNotificationHandler({
    handleNotification: async () => ({
      shouldShowBanner: false,
      shouldShowList: true,
      // Android shows a banner for every listed push that may sound, whatever `shouldShowBanner` says.
      shouldPlaySound: false,
      shouldSetBadge: true,
    }),
  });
}

export async function createPushChannel({ id, name, importance, vibration, sound, lightColor }: PushChannel) {
  const { HIGH, DEFAULT } = Notifications.AndroidImportance;
  await Notifications.setNotificationChannelAsync(id, {
    name,
    lightColor,
    importance: importance === 'high' ? HIGH : DEFAULT,
    enableVibrate: vibration !== undefined,
    ...(vibration && { vibrationPattern: [...vibration] }),
    ...(sound && { sound }),
  });
}

export function subscribePushTaps(listener: (tap: PushTap) => void): () => void {
  const subscription = Notifications.addNotificationResponseReceivedListener((response) => listener(tapOf(response)));
  return () => subscription.remove();
}

/** The tap that opened the app, if one did. */
export async function lastPushTap(): Promise<PushTap | null> {
  const response = Notifications.getLastNotificationResponse();
  return response && tapOf(response);
}

export async function forgetLastPushTap(): Promise<void> {
  Notifications.clearLastNotificationResponse();
}

function tapOf({ notification: { request } }: Notifications.NotificationResponse): PushTap {
  return { id: request.identifier, deepLink: request.content.data?.deep_link };
}
