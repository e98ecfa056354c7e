/*
 * Lays out the account's sign-in settings and its transaction settings as two cards of rows. All
 * state and requests come from `useLoginAndPin`; the components here turn its result into
 * switches, links and one password dialog. Turning biometric confirmation on runs from the switch
 * to `confirmation.change(true)`, which opens the dialog, whose Enable button starts the request.
 * Turning it off sends the request straight from the switch. Both switches share one error
 * message, which is cleared before either of them changes.
 */
import { router } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card, Divider } from '@/kit/controls/Card';
import { ListRow } from '@/kit/controls/ListRow';
import { TextField } from '@/kit/controls/TextField';
import { Toggle } from '@/kit/controls/Toggle';
import { Touchable } from '@/kit/controls/Touchable';
import { Alert } from '@/kit/messages/Alert';
import { Dialog } from '@/kit/messages/Dialog';
import { space } from '@/kit/theme/tokens';
import { SecurityScreen } from '@/security/SecurityScreen';

import { useLoginAndPin } from './useLoginAndPin';

/**
 * Derived from the hook, so a change to what it returns shows up as a type error in the row and
 * the dialog below.
 */
type Confirmation = ReturnType<typeof useLoginAndPin>['confirmation'];

/**
 * One text for the row's title, the switch's label, the overlay's label and the alert's title, so
 * that what is read aloud matches what is seen.
 */
const CONFIRMATION = 'Biometric confirmation';

/**
 * The password row leads to one route in both cases: with `hasPassword` false it adds
 * `?mode=create`, otherwise it opens the plain change form. The PIN row needs no such switch and
 * uses the same address either way.
 */
export function LoginAndPinScreen() {
  const { hasPassword, hasPin, signIn, confirmation, error, clearError } = useLoginAndPin();
  // Wraps a switch's handler so that old messages go before the new change starts. The screen
  // shows the sign-in error ahead of the confirmation error, so a leftover from the first switch
  // would hide what the second one reports.
  const afresh = (change: (on: boolean) => unknown) => (on: boolean) => {
    clearError();
    change(on);
  };

  // While the dialog is open, the enable error stands under its password field, so the screen
  // behind passes null instead of showing the same message twice.
  return (
    <SecurityScreen
      title="Login & PIN"
      fallbackHref="/user/account"
      error={confirmation.dialog.visible ? null : error}
      onClearError={clearError}
      note="We never ask for your PIN over chat or email. You need a PIN or biometric confirmation to withdraw or add a payout account — set up at least one. This is separate from biometric sign-in, so turning that off won’t affect it."
    >
      <Section title="Sign-in">
        <ListRow
          icon="finger-print"
          title="Biometric login"
          subtitle={signIn.hint}
          trailing={
            <Toggle
              label="Biometric login"
              value={signIn.isOn}
              disabled={signIn.isLocked}
              onChange={afresh(signIn.change.run)}
            />
          }
        />
        <Divider />
        <ListRow
          icon="key-outline"
          title={hasPassword ? 'Change password' : 'Create password'}
          subtitle={
            hasPassword
              ? 'Update your sign-in password'
              : 'You signed in with a social account — set a password to enable 2FA'
          }
          onPress={() => router.push(hasPassword ? '/user/security/password' : '/user/security/password?mode=create')}
        />
      </Section>
      <Section title="Transaction security">
        <ListRow
          icon="keypad-outline"
          title={hasPin ? 'Change PIN' : 'Set up PIN'}
          subtitle={hasPin ? 'Confirms withdrawals and payout accounts' : 'Add a 4-6 digit PIN to confirm withdrawals'}
          trailing={
            hasPin ? (
              <AppText variant="label" color="successText">
                Enabled
              </AppText>
            ) : null
          }
          chevron
          onPress={() => router.push('/user/security/pin')}
        />
        <Divider />
        <ConfirmationRow confirmation={confirmation} onChange={afresh(confirmation.change)} />
      </Section>
      <PasswordDialog {...confirmation.dialog} />
    </SecurityScreen>
  );
}

/**
 * The card adds no padding or gap of its own, which leaves the spacing inside it to the rows and
 * dividers.
 */
function Section({ title, children }: { readonly title: string; readonly children: ReactNode }) {
  return (
    <View style={styles.section}>
      <AppText variant="overline" muted header>
        {title}
      </AppText>
      <Card padding={0} gap={0}>
        {children}
      </Card>
    </View>
  );
}

/**
 * A locked switch is disabled and takes no presses, so the overlay answers a press anywhere on the
 * row with an alert. The alert repeats `hint`, the text already in the subtitle, because that is
 * where the hook puts the obstacle, such as a missing password.
 */
function ConfirmationRow({
  confirmation: { isOn, isLocked, hint },
  onChange,
}: {
  readonly confirmation: Confirmation;
  /**
   * Arrives already wrapped by the screen, so the row need not clear errors itself.
   */
  readonly onChange: (on: boolean) => void;
}) {
  return (
    <View>
      <ListRow
        icon="shield-checkmark-outline"
        title={CONFIRMATION}
        subtitle={hint}
        trailing={<Toggle label={CONFIRMATION} value={isOn} disabled={isLocked} onChange={onChange} />}
      />
      {/* Lies over the row instead of around it: a screen reader can't reach a switch inside a button. */}
      {isLocked ? (
        <Touchable
          label={CONFIRMATION}
          accessibilityHint="Explains why this cannot be turned on yet"
          onPress={() => Alert.alert(CONFIRMATION, hint)}
          style={StyleSheet.absoluteFill}
        />
      ) : null}
    </View>
  );
}

/**
 * Holds no state: the password lives in the hook, because `enable` sends it. Enable stays disabled
 * for an empty password and shows as busy during the request. Cancel closes the dialog and also
 * empties the field.
 */
function PasswordDialog({ visible, password, setPassword, enable, cancel, hide }: Confirmation['dialog']) {
  return (
    <Dialog visible={visible} title="Confirm your password" onRequestClose={hide}>
      <AppText muted center>
        Enter your account password to allow biometric confirmation for withdrawals on this device.
      </AppText>
      <TextField
        accessibilityLabel="Password"
        placeholder="Password"
        autoFocus
        secret={{ shown: false }}
        value={password}
        onChangeText={setPassword}
        error={enable.error}
      />
      <Button label="Enable" disabled={password === ''} busy={enable.busy} onPress={enable.run} />
      <Button variant="text" size="medium" label="Cancel" onPress={cancel} />
    </Dialog>
  );
}

const styles = StyleSheet.create({ section: { gap: space.sm } });
