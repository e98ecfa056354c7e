/*
 * Shows the sheet in which a player confirms a money action with a PIN or biometrics, and with a
 * further code if the service demands one. `useStepUp` holds the proofs, the requests and the
 * errors; the components pass its result down and call back into it. The body is a placeholder
 * while the methods are being checked, then either the ways to confirm or an offer to set up a
 * PIN. A successful confirmation leaves through `onVerified` with the token, every other exit
 * through `onCancel`.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Divider } from '@/kit/controls/Card';
import { CodeInput } from '@/kit/controls/CodeInput';
import { IconBadge } from '@/kit/controls/IconBadge';
import { IconButton } from '@/kit/controls/IconButton';
import { Row } from '@/kit/controls/Row';
import { Skeleton } from '@/kit/data/Skeleton';
import { FormError } from '@/kit/messages/FormError';
import { SheetScaffold } from '@/kit/messages/SheetScaffold';
import { space } from '@/kit/theme/tokens';
import { ResendCode } from '@/security/ResendCode';
import { PIN_LENGTH } from '@/security/securityTypes';

import { reasonLine, SECOND_FACTOR_INSTRUCTION } from './secondFactor';
import { type StepUpOptions, useStepUp } from './useStepUp';

type SheetProps = StepUpOptions & { readonly title?: string; readonly subtitle?: string };
type PartProps = { readonly stepUp: ReturnType<typeof useStepUp> };

/** The confirmation before every money-out action. Each opening starts afresh and yields at most one token. */
export function PinPromptModal({ visible, ...sheet }: SheetProps & { readonly visible: boolean }) {
  // Unmounting, rather than hiding, drops the PIN, the code and the second-factor demand. It also
  // runs the hook's cleanup, which keeps a late answer from handing out a token.
  return visible ? <StepUpSheet {...sheet} /> : null;
}

function StepUpSheet({ title: ownTitle, subtitle, ...options }: SheetProps) {
  const stepUp = useStepUp(options);
  const { hasMethod, isChecking, close } = stepUp;
  // A title from the caller wins. During the check the confirming title is used, so that "Set up
  // your PIN" does not flash up before a method is found.
  const title = ownTitle ?? (hasMethod || isChecking ? 'Confirm this transaction' : 'Set up your PIN');

  // Both ways of closing go through the hook's `close`, which marks the attempt as over before it
  // calls `onCancel`. `isChecking` is tested ahead of `hasMethod`: a player with a PIN still sees
  // the placeholder until the phone has answered about enrolled biometrics.
  return (
    <SheetScaffold
      visible
      label={title}
      closeLabel="Cancel"
      maxWidth={520}
      onRequestClose={close}
      contentContainerStyle={styles.body}
      header={
        <Row gap={space.md}>
          <IconBadge icon="lock-closed-outline" />
          <View style={styles.fill}>
            <AppText variant="heading" header>
              {title}
            </AppText>
            {subtitle && hasMethod ? (
              <AppText variant="caption" muted>
                {subtitle}
              </AppText>
            ) : null}
          </View>
          <IconButton icon="close" label="Close" onPress={close} />
        </Row>
      }
    >
      {isChecking ? (
        <Skeleton count={2} height={52} />
      ) : hasMethod ? (
        <Methods stepUp={stepUp} />
      ) : (
        <NoMethod onClose={close} />
      )}
    </SheetScaffold>
  );
}

function NoMethod({ onClose }: { readonly onClose: () => void }) {
  // Closes the sheet before navigating, so that the attempt has ended by the time the PIN screen
  // opens. `withAnchor` places the stack's base screen beneath it, which gives the back button
  // somewhere to go.
  function setUpPin() {
    onClose();
    router.push('/user/security/pin', { withAnchor: true });
  }
  return (
    <>
      <AppText muted>
        You need a transaction PIN or biometric confirmation before you can move money. Add one to continue.
      </AppText>
      <Button label="Set up PIN" onPress={setUpPin} />
      <Button variant="text" size="medium" label="Not now" onPress={onClose} />
    </>
  );
}

/**
 * The flags change as the attempt goes on. After a demand that followed biometrics, both methods
 * disappear and just the code field and Confirm remain; after one that followed a PIN, the PIN
 * field stays. A player who has only biometrics sees no Confirm at first, because the biometric
 * button submits by itself.
 */
function Methods({ stepUp }: PartProps) {
  const { offersBiometric, offersPin, busy } = stepUp;
  return (
    <>
      {offersBiometric ? (
        <Button
          variant="outline"
          icon="finger-print"
          label="Confirm with biometrics"
          disabled={busy}
          onPress={stepUp.confirmWithBiometrics}
        />
      ) : null}
      {offersBiometric && offersPin ? (
        <Row gap={space.md}>
          <Divider style={styles.rule} />
          <AppText variant="caption" muted>
            or use PIN
          </AppText>
          <Divider style={styles.rule} />
        </Row>
      ) : null}
      {offersPin ? <PinInput stepUp={stepUp} /> : null}
      <SecondFactorStep stepUp={stepUp} />
      <FormError text={stepUp.error} center />
      {stepUp.offersConfirm ? (
        <Button label="Confirm" disabled={!stepUp.canConfirm} busy={busy} onPress={stepUp.confirm} />
      ) : null}
    </>
  );
}

/**
 * The field takes up to 6 digits while 4 are enough to confirm, so a full field can't be the
 * signal to send. Submitting from the keyboard skips the disabled button, but the hook checks
 * `canConfirm` again and sends nothing for a PIN such as `123`. The field takes the focus only if
 * there is no biometric button to choose instead.
 */
function PinInput({ stepUp }: PartProps) {
  // Local to the field, so the PIN is masked again whenever the field is mounted anew.
  const [shown, setShown] = useState(false);
  return (
    <View style={styles.pin}>
      <CodeInput
        label="Transaction PIN"
        length={PIN_LENGTH.max}
        placeholder="••••"
        secureTextEntry={!shown}
        autoFocus={!stepUp.offersBiometric}
        value={stepUp.pin}
        invalid={stepUp.error !== null}
        onChangeText={stepUp.setPin}
        onSubmitEditing={stepUp.confirm}
      />
      <View style={styles.eye}>
        <IconButton
          icon={shown ? 'eye-off-outline' : 'eye-outline'}
          label={shown ? 'Hide PIN' : 'Show PIN'}
          color="mutedText"
          onPress={() => setShown(!shown)}
        />
      </View>
    </View>
  );
}

/**
 * White space is dropped while typing, so a pasted `123 456` becomes `123456`. The limit of 10 is
 * only an upper bound: the hook lets Confirm through from 4 characters. Resending is offered for
 * e-mailed codes alone, since an authenticator app makes its own.
 */
function SecondFactorStep({ stepUp }: PartProps) {
  const { secondFactor } = stepUp;
  if (!secondFactor) return null;
  // Empty for a reason the app does not know; the instruction then stands alone.
  const reason = reasonLine(secondFactor);
  return (
    <>
      {reason ? <AppText variant="label">{reason}</AppText> : null}
      <AppText variant="caption" muted>
        {SECOND_FACTOR_INSTRUCTION[secondFactor.kind]}
      </AppText>
      <CodeInput
        label="Confirmation code"
        length={10}
        drops={/\s/g}
        placeholder="••••••"
        autoFocus
        value={stepUp.code}
        onChangeText={stepUp.setCode}
        onSubmitEditing={stepUp.confirm}
      />
      {secondFactor.kind === 'email' ? (
        <ResendCode notice={stepUp.notice} resending={stepUp.isResending} onResend={stepUp.resend} />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  body: { gap: space.md, paddingTop: space.lg },
  rule: { flex: 1, alignSelf: 'center' },
  pin: { justifyContent: 'center' },
  eye: { position: 'absolute', right: space.xs },
});
