/*
 * Draws the form that sets, changes or disables the PIN, while `usePinSetup` holds the values, the
 * checks and the requests. Two answers from the hook shape it: whether a PIN exists picks the
 * titles and labels, and the kind of proof picks the texts and either the password or the e-mailed
 * code. The proof can change while the form is open, so both are read afresh on each render.
 */
import { useState } from 'react';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { TextField } from '@/kit/controls/TextField';
import { EmailProof } from '@/security/EmailProof';
import { PasswordField } from '@/security/PasswordField';
import { SecurityScreen } from '@/security/SecurityScreen';
import { isValidPin } from '@/security/securityTypes';

import { usePinSetup } from './usePinSetup';

/**
 * The range is spelled out in these texts and in the error below, but `isValidPin` and
 * `PIN_LENGTH` enforce it. A change there needs new words here.
 */
const ADD = "Add a 4-6 digit PIN. You'll be asked for it whenever you withdraw funds or add a new payout account.";
const BY_EMAIL = "We'll email you a code to confirm it's really you.";
/**
 * Keyed by the kind of proof, then by whether a PIN is being set or changed; `note` serves both
 * cases.
 */
const TEXTS = {
  password: {
    set: ADD,
    change: "Choose a new 4-6 digit PIN. We need your password to confirm it's really you.",
    note: 'Forgot your PIN? You can change it any time using your password — no separate reset flow needed.',
  },
  email: {
    set: `${ADD} ${BY_EMAIL}`,
    change: `Choose a new 4-6 digit PIN. ${BY_EMAIL}`,
    note: 'Forgot your PIN? You can change it any time with a code sent to your email — no separate reset flow needed.',
  },
} as const;

export function PinSetupScreen() {
  const form = usePinSetup();
  const { isChanging, pin, confirmation, error, save } = form;
  // One flag uncovers both PIN inputs. Only the first input gets the toggle, and the confirmation
  // follows it.
  const [shown, setShown] = useState(false);
  const texts = form.byEmail ? TEXTS.email : TEXTS.password;
  // Gives way to "Email me a code" while a code is still needed: the same button first asks for
  // the code and then saves with it.
  const saveLabel = isChanging ? 'Update PIN' : 'Set PIN';

  return (
    <SecurityScreen
      title={isChanging ? 'Change PIN' : 'Set up PIN'}
      fallbackHref="/user/security"
      error={error.banner}
      onClearError={error.clear}
      note={texts.note}
    >
      <AppText muted>{isChanging ? texts.change : texts.set}</AppText>
      {form.byEmail ? (
        <EmailProof emailCode={form.emailCode} error={error} email={form.email} busy={save.busy || form.isClearing} />
      ) : (
        <PasswordField
          label="Your password"
          autoFocus
          autoComplete="current-password"
          value={form.password}
          onChangeText={form.setPassword}
          error={error.under('currentPassword')}
        />
      )}
      <TextField
        label={isChanging ? 'New PIN' : 'PIN'}
        keyboardType="number-pad"
        autoComplete="off"
        secret={{ shown, toggle: () => setShown(!shown) }}
        value={pin}
        onChangeText={form.setPin}
        error={error.under('newPin') ?? (pin && !isValidPin(pin) ? 'PIN must be 4-6 digits' : null)}
        hint={pin ? null : "Use a number you can remember but isn't obvious"}
      />
      <TextField
        label="Confirm PIN"
        keyboardType="number-pad"
        autoComplete="off"
        secret={{ shown }}
        value={confirmation}
        onChangeText={form.setConfirmation}
        error={confirmation && confirmation !== pin ? 'PINs do not match' : null}
      />
      <Button
        label={form.needsCode ? 'Email me a code' : saveLabel}
        disabled={!form.canSave}
        busy={save.busy}
        onPress={save.run}
      />
      {isChanging ? (
        <Button
          variant="dangerOutline"
          label="Disable PIN"
          disabled={!form.canDisable}
          busy={form.isClearing}
          onPress={form.disable}
        />
      ) : null}
    </SecurityScreen>
  );
}
