/*
 * Draws the account's push switch and, under it, a row that sends a test push. The switch's value
 * comes in through props and goes back through `onChange`, while the phone's own permission is
 * read apart from it by `usePushPermission`; a notice appears when push is on but the phone's
 * status is 'denied' or 'undetermined'. The outcome of a test is kept in local state, filled by
 * the success path or the failure path of one `useAction`, and is drawn by the same `Notice` as
 * the permission messages.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { selectAuthToken } from '@/core/auth/authSlice';
import { AppText } from '@/kit/controls/AppText';
import { Card, Divider } from '@/kit/controls/Card';
import { Icon, type IconName } from '@/kit/controls/Icon';
import { ListRow } from '@/kit/controls/ListRow';
import { useAction } from '@/kit/data/useAction';
import { sendSelfTestPush } from '@/notifications/notificationsApi';
import { SettingsSection } from '@/notifications/SettingsSection';
import { useAppSelector } from '@/store/hooks';

import { SwitchRow } from './SwitchRow';
import { usePushPermission } from './usePushPermission';

/**
 * The return type `unknown` lets the parent pass a handler that returns a promise.
 */
type Props = { readonly isOn: boolean; readonly onChange: (isOn: boolean) => unknown };

/** The account's push switch, the phone's permission status, and a button that sends a test push. */
export function PushSection({ isOn, onChange }: Props) {
  const { status, openSettings } = usePushPermission();
  const token = useAppSelector(selectAuthToken) ?? '';
  const [result, setResult] = useState<{ readonly ok: boolean; readonly message: string } | null>(null);
  const test = useAction(
    async () => {
      // Takes the last outcome away before the call, so that an old message can't be read as the
      // answer to the press now under way.
      setResult(null);
      const { data } = await sendSelfTestPush(token);
      // A request can go through and still report a refusal: without `ok: true` in the answer the
      // notice gets the warning icon.
      setResult({ ok: data.ok === true, message: data.message || 'Test sent.' });
    },
    {
      fallback: "Couldn't send a test notification. Try again.",
      // Shares the state of the success path, so the alert below has one source for both outcomes.
      onFailure: (_failure, message) => setResult({ ok: false, message }),
    },
  );

  return (
    <SettingsSection title="Push notifications">
      <Card padding={0} gap={0}>
        <SwitchRow
          title="Push notifications"
          subtitle="Allow Brevanto to send you notifications."
          value={isOn}
          onChange={onChange}
        />
        <Divider />
        <ListRow
          icon="paper-plane-outline"
          title="Send a test notification"
          subtitle={test.busy ? 'Sending…' : 'Fire a push to this device to confirm delivery is working.'}
          disabled={test.busy}
          onPress={test.run}
        />
      </Card>
      {isOn && status === 'denied' ? (
        <Notice
          icon="warning"
          title="System permission is off"
          text="We can't deliver pushes until you enable notifications for Brevanto in your phone's settings."
          action="Open"
          onPress={openSettings}
        />
      ) : null}
      {isOn && status === 'undetermined' ? (
        <Notice
          icon="information-circle"
          title="System permission not granted yet"
          text="We'll ask for permission the next time the app needs it."
          onPress={openSettings}
        />
      ) : null}
      {result ? (
        <View role="alert">
          <Notice icon={result.ok ? 'checkmark-circle' : 'warning'} text={result.message} />
        </View>
      ) : null}
    </SettingsSection>
  );
}

type NoticeProps = {
  /** "warning" uses the error colours; any other value uses the info colours. */
  readonly icon: IconName;
  /**
   * Left out for the outcome of a test, which shows its text alone.
   */
  readonly title?: string;
  readonly text: string;
  /**
   * Plain text without a press handler: the whole card takes the press, so an action needs
   * `onPress` beside it.
   */
  readonly action?: string;
  readonly onPress?: () => void;
};

function Notice({ icon, title, text, action, onPress }: NoticeProps) {
  // One name colours the card's tint, the icon and the action, so the three can't drift apart.
  const ink = icon === 'warning' ? 'errorText' : 'infoText';
  return (
    <Card tint={ink} padding={0} onPress={onPress}>
      <ListRow
        leading={<Icon name={icon} color={ink} />}
        title={title ? <AppText weight="semiBold">{title}</AppText> : null}
        trailing={
          action ? (
            <AppText weight="semiBold" color={ink}>
              {action}
            </AppText>
          ) : null
        }
      >
        <AppText variant="caption">{text}</AppText>
      </ListRow>
    </Card>
  );
}
