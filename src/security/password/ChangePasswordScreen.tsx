/*
 * Renders one form for three situations: an ordinary password change, a forced change after a
 * temporary password, and creating a first password. The forced flag comes from the caller, while
 * useChangePassword decides whether a password is being created and owns the values, the errors
 * and the submit action.
 */
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { EmailProof } from '@/security/EmailProof';
import { PasswordField } from '@/security/PasswordField';
import { SecurityScreen } from '@/security/SecurityScreen';
import { PasswordStrength } from '@/session/forms/PasswordStrength';

import { useChangePassword } from './useChangePassword';

/**
 * Only the forced and create cases have an introduction; when both hold, the forced text wins.
 */
const INTRO = {
  forced:
    'Support issued you a temporary password. Enter it below and choose a new one. You were signed out on every device, and the temporary password stops working 24 hours after it was sent.',
  create:
    "You signed in with a social account, so you don't have a password yet. Create one to enable two-factor authentication and password sign-in. We'll email you a code to confirm it's really you.",
} as const;

export function ChangePasswordScreen({ forced = false }: { readonly forced?: boolean }) {
  const form = useChangePassword(forced);
  const { isCreating, password, confirmation, emailCode, error, submit } = form;
  // Creating takes two presses of the same button: the label offers to mail a code until the code
  // field is open, then to create the password.
  const createLabel = emailCode.isOpen ? 'Create password' : 'Email me a code';

  // A forced change gets no fallbackHref, which removes the back arrow. Creating hides the current
  // password field and adds the e-mail proof. The mismatch message is worked out here and waits
  // for input: an empty confirmation shows nothing, while "abc" against "abcd" shows it at once.
  return (
    <SecurityScreen
      title={isCreating ? 'Create password' : 'Change password'}
      fallbackHref={forced ? undefined : '/user/security'}
      error={error.banner}
      onClearError={error.clear}
      note="For your protection, you'll stay signed in on this device after changing your password."
    >
      {forced || isCreating ? <AppText muted>{forced ? INTRO.forced : INTRO.create}</AppText> : null}
      {isCreating ? null : (
        <PasswordField
          label="Current password"
          autoFocus
          autoComplete="current-password"
          value={form.current}
          onChangeText={form.setCurrent}
          error={error.under('currentPassword')}
        />
      )}
      <PasswordField
        label="New password"
        autoComplete="new-password"
        value={password}
        onChangeText={form.setPassword}
        error={error.under('newPassword')}
      />
      {password ? <PasswordStrength password={password} caption="Strength: " /> : null}
      <PasswordField
        label="Confirm new password"
        autoComplete="new-password"
        value={confirmation}
        onChangeText={form.setConfirmation}
        error={confirmation && confirmation !== password ? 'Passwords do not match' : null}
      />
      {isCreating ? <EmailProof emailCode={emailCode} error={error} email={form.email} busy={submit.busy} /> : null}
      <Button
        label={isCreating ? createLabel : 'Update password'}
        disabled={!form.canSubmit}
        busy={submit.busy}
        onPress={submit.run}
      />
    </SecurityScreen>
  );
}
