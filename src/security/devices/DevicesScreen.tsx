/*
 * Lists the sessions signed in to the account and lets the player end one or all of them. The
 * screen loads sessions and notification devices in one request and shares a pair of listeners
 * with each sign-out button. A successful sign-out reloads the list, and a failed one puts its
 * text in the list's error state. Devices that are registered for notifications but have no
 * session appear in the footer.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { getMySessions } from '@/account/accountExtras';
import type { MySessions } from '@/account/accountExtrasTypes';
import { dotted } from '@/core/text/dotted';
import { formatMoment } from '@/core/time/dateTexts';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import type { IconName } from '@/kit/controls/Icon';
import { ListRow } from '@/kit/controls/ListRow';
import { Screen } from '@/kit/controls/Screen';
import { DataList } from '@/kit/data/DataList';
import { useLoad } from '@/kit/data/useLoad';
import { Alert } from '@/kit/messages/Alert';
import { space } from '@/kit/theme/tokens';
import { useAppSelector } from '@/store/hooks';

import { ALL_DEVICES, type SignOutListeners, useDeviceSignOut } from './useDeviceSignOut';

/**
 * Taken from the response type, so a row follows any change to it.
 */
type Session = MySessions['sessions'][number];

const DATE_AND_TIME = { day: 'numeric', month: 'short', year: 'numeric', hour: 'numeric', minute: '2-digit' } as const;

export function DevicesScreen() {
  const load = useLoad(getMySessions, [], { fallback: "Couldn't load your devices." });
  // Kept apart from the load's own error, and shown ahead of it while set.
  const [signOutError, setSignOutError] = useState<string | null>(null);
  // Wraps a reload so that it first clears the sign-out error. Without that, the old text would go
  // on covering the load's own result even after a successful reload.
  const afresh = (reload: () => Promise<void>) => () => {
    setSignOutError(null);
    return reload();
  };
  const listeners = { onSignedOut: afresh(load.reload), onError: setSignOutError };

  // Rows whose isLoggedOut reads "yes" in any letter case are dropped; a missing value becomes
  // "undefined" or "null" and stays. A session without an id is keyed by its position. The footer
  // waits for loading to finish, so the sign-out-everywhere button isn't offered before then.
  return (
    <Screen narrow title="Where you're signed in" fallbackHref="/user/account">
      <DataList
        state={{ ...load, error: signOutError ?? load.error, retry: afresh(load.retry), refresh: afresh(load.refresh) }}
        rows={load.data?.sessions.filter((session) => String(session.isLoggedOut).toLowerCase() !== 'yes')}
        keyOf={(session, index) => session.id ?? String(index)}
        renderRow={(session) => <SessionRow session={session} listeners={listeners} />}
        header={
          <AppText muted>
            Every device currently signed in to your account. If you do not recognise one, sign it out and change your
            password.
          </AppText>
        }
        empty={<AppText muted>No other devices are signed in.</AppText>}
        footer={
          load.status === 'loading' ? null : (
            <View style={styles.footer}>
              <NotificationDevices devices={load.data?.devices.filter((device) => !device.has_session) ?? []} />
              <SignOutEverywhere listeners={listeners} />
            </View>
          )
        }
      />
    </Screen>
  );
}

/**
 * One session with its own sign-out action, so the busy state shows on that row's button alone.
 */
function SessionRow({ session, listeners }: { readonly session: Session; readonly listeners: SignOutListeners }) {
  const { deviceId, devicePlatform: platform } = session;
  // The Boolean check matters when ids are missing: two undefined ids would otherwise compare
  // equal and mark the row as this device.
  const isThisDevice = useAppSelector((state) => Boolean(deviceId) && deviceId === state.auth.deviceId);
  // Hooks can't be skipped, so a session without an id passes an empty string; its button is
  // disabled and never sends it.
  const signOut = useDeviceSignOut(deviceId ?? '', platform || 'that device', listeners);
  return (
    <Card padding={0}>
      <ListRow
        icon={platformIcon(platform)}
        title={dotted(platform || 'Unknown device', isThisDevice ? 'this device' : null)}
        subtitle={dotted(session.loginProvider, session.userIpAddress, formatMoment(session.created, DATE_AND_TIME))}
        trailing={
          <Button
            variant="dangerOutline"
            size="small"
            label="Sign out"
            accessibilityLabel={`Sign out ${platform || 'this device'}`}
            disabled={!deviceId}
            busy={signOut.busy}
            onPress={signOut.run}
          />
        }
      />
    </Card>
  );
}

/**
 * Renders nothing for an empty list, so the heading never stands alone.
 */
function NotificationDevices({ devices }: { readonly devices: MySessions['devices'] }) {
  if (devices.length === 0) return null;
  return (
    <>
      <AppText variant="heading" header>
        Registered for notifications
      </AppText>
      <AppText variant="caption" muted>
        These devices can receive your notifications but are not currently signed in.
      </AppText>
      {devices.map((device, index) => (
        <Card key={device.id ?? index} padding={0}>
          <ListRow
            icon={platformIcon(device.platform)}
            iconColor="mutedText"
            title={device.device_label || device.platform || 'Device'}
            subtitle={dotted(device.app_version, formatMoment(device.last_seen, DATE_AND_TIME))}
          />
        </Card>
      ))}
    </>
  );
}

/**
 * Uses the same hook as a single row, with ALL_DEVICES in place of a device id.
 */
function SignOutEverywhere({ listeners }: { readonly listeners: SignOutListeners }) {
  const signOut = useDeviceSignOut(ALL_DEVICES, 'all devices', listeners);
  // The button only asks; the request starts from the destructive choice in the alert, and Cancel
  // changes nothing.
  const ask = () =>
    Alert.alert(
      'Sign out everywhere?',
      'This signs out every device, including this one. You will need to sign in again.',
      [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Sign out everywhere', style: 'destructive', onPress: () => void signOut.run() },
      ],
    );
  return <Button variant="dangerOutline" label="Sign out everywhere" busy={signOut.busy} onPress={ask} />;
}

/**
 * Matches anywhere in the text and ignores case. The phone test runs first, so "Android web" gets
 * the phone icon, "Web" the globe, and null or an unknown platform the chip.
 */
function platformIcon(platform: string | null | undefined): IconName {
  if (/ios|android/i.test(platform ?? '')) return 'phone-portrait-outline';
  return /web/i.test(platform ?? '') ? 'globe-outline' : 'hardware-chip-outline';
}

const styles = StyleSheet.create({ footer: { gap: space.md, paddingTop: space.md } });
