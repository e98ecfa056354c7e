/*
 * Renders what useTwoFactorHub reports: an invitation to set up while the second factor is off, or
 * the count of backup codes and two guarded actions while it is on. Both actions share one
 * confirmation form, whose texts come from FORMS by the hook's mode and whose button runs the
 * hook's single submit. The components here hold no state of their own, so a change of the record
 * or the mode is enough to redraw the matching part.
 */
import { router } from 'expo-router';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { ListRow } from '@/kit/controls/ListRow';
import { TextField } from '@/kit/controls/TextField';
import { EmptyState } from '@/kit/data/EmptyState';
import { space } from '@/kit/theme/tokens';
import { SecurityScreen } from '@/security/SecurityScreen';

import { CurrentPasswordField } from './CurrentPasswordField';
import { useTwoFactorHub } from './useTwoFactorHub';

type Hub = ReturnType<typeof useTwoFactorHub>;

/**
 * The limit itself counts as low: 2 codes left give the warning, 3 give the plain hint.
 */
const FEW_CODES = 2;
/**
 * Keyed by the hook's modes other than 'idle', so FORMS[hub.mode] type-checks once 'idle' is ruled
 * out; a new mode needs an entry here. The const assertion keeps each variant a literal type
 * instead of widening it to string.
 */
const FORMS = {
  regenerate: {
    title: 'Confirm regenerate',
    hint: 'Enter your password and a current code. The prior 10 codes will stop working.',
    button: { label: 'Regenerate codes', variant: 'primary' },
  },
  disable: {
    title: 'Confirm turn-off',
    hint: 'Enter your password and a current authenticator code to disable 2FA.',
    button: { label: 'Turn off 2FA', variant: 'danger' },
  },
} as const;

export function TwoFactorHubScreen() {
  // Called once and passed down whole, because a second call would create its own separate mode,
  // password and code.
  const hub = useTwoFactorHub();
  return (
    <SecurityScreen
      title="Two-factor authentication"
      fallbackHref="/user/account"
      error={hub.submit.error}
      onClearError={hub.submit.clearError}
      note="Brevanto support will never ask you for an authenticator code or a backup code over chat, email or phone."
    >
      {hub.isOn ? (
        <TurnedOn hub={hub} />
      ) : (
        <Card padding={0}>
          <EmptyState
            icon="shield-checkmark-outline"
            title="Add a second factor"
            text="Pair Brevanto with an authenticator app like Google Authenticator, Authy or 1Password. After turn-on you'll enter a 6-digit code from the app every time you sign in."
            actions={[{ label: 'Turn on 2FA', onPress: () => router.push('/user/security/2fa/setup') }]}
          />
        </Card>
      )}
    </SecurityScreen>
  );
}

/**
 * Rendered only while hub.isOn, so once the record says the factor is off, this part leaves the
 * screen with any open form.
 */
function TurnedOn({ hub }: { readonly hub: Hub }) {
  const isLow = hub.codesLeft <= FEW_CODES;
  return (
    <>
      <Card tint="success" padding={0}>
        <ListRow
          icon="shield-checkmark-outline"
          iconColor="success"
          title="2FA is on"
          subtitle="You'll be asked for a code after entering your password."
        />
      </Card>
      <AppText variant="overline" muted header style={{ marginBottom: -space.sm }}>
        Backup codes
      </AppText>
      <Card padding={0}>
        <ListRow icon="key-outline" title={`${hub.codesLeft} of 10 codes left`}>
          <AppText variant="caption" color={isLow ? 'errorText' : 'mutedText'}>
            {isLow
              ? 'Running low — regenerate before you lock yourself out.'
              : 'Each code works once. Use them if you lose your authenticator.'}
          </AppText>
        </ListRow>
      </Card>
      <Button
        variant="secondary"
        icon="refresh"
        label="Regenerate backup codes"
        onPress={() => hub.toggle('regenerate')}
      />
      <Button
        variant="dangerOutline"
        icon="shield-outline"
        label="Turn off 2FA"
        onPress={() => hub.toggle('disable')}
      />
      {hub.mode === 'idle' ? null : <ConfirmForm hub={hub} form={FORMS[hub.mode]} />}
    </>
  );
}

/**
 * The hook owns both values, so switching between the two forms keeps what was typed, while Cancel
 * empties it. The second input also invites a backup code, so it sets neither a numeric keyboard
 * nor a length limit.
 */
function ConfirmForm({ hub, form }: { readonly hub: Hub; readonly form: (typeof FORMS)[keyof typeof FORMS] }) {
  return (
    <Card gap={space.md}>
      <AppText variant="heading" header>
        {form.title}
      </AppText>
      <AppText muted>{form.hint}</AppText>
      <CurrentPasswordField autoFocus value={hub.password} onChangeText={hub.setPassword} />
      <TextField
        accessibilityLabel="6-digit code (or backup code)"
        placeholder="6-digit code (or backup code)"
        autoCapitalize="characters"
        autoCorrect={false}
        value={hub.code}
        onChangeText={hub.setCode}
      />
      <Button {...form.button} busy={hub.submit.busy} onPress={hub.submit.run} />
      <Button variant="text" size="medium" label="Cancel" onPress={hub.cancel} />
    </Card>
  );
}
