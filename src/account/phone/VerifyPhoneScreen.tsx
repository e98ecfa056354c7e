/*
 * Draws the two steps of phone verification from the state that `useVerifyPhone` returns, and
 * keeps no state of its own. Sending a code that gets an answer moves the form to the code step,
 * and "Use a different number" moves it back. Field errors appear beside the input of the current
 * step, while the banner on top carries what concerns the sending of the code as a whole.
 */
import { View } from 'react-native';

import { ACCOUNT_ROUTE } from '@/account/accountRoutes';
import { NoteCard } from '@/account/NoteCard';
import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { CodeInput } from '@/kit/controls/CodeInput';
import { Screen } from '@/kit/controls/Screen';
import { TextField } from '@/kit/controls/TextField';
import { ErrorBanner } from '@/kit/messages/ErrorBanner';
import { FormError } from '@/kit/messages/FormError';
import { MessageBanner } from '@/kit/messages/MessageBanner';
import { space } from '@/kit/theme/tokens';

import { useVerifyPhone } from './useVerifyPhone';

/**
 * Serves as both the visible text and the input's own label, so the two can't drift apart.
 */
const CODE_LABEL = 'Enter the 6-digit code';

export function VerifyPhoneScreen() {
  // While `busy` is true both inputs are locked, so the number or code can't change under a call
  // that is still running.
  const form = useVerifyPhone();
  // The step decides which input exists at all, so `fieldError` has one place to appear at a time:
  // under the number, or below the code. The note on an already verified number belongs to the
  // first step, because sending from there is what starts its replacement.
  const asksNumber = form.step === 'enter-number';
  return (
    <Screen narrow title="Verify your phone" fallbackHref={ACCOUNT_ROUTE} scroll contentStyle={{ gap: space.lg }}>
      <ErrorBanner error={form.bannerError} />
      {asksNumber && form.verifiedPhone ? (
        <MessageBanner
          tone="success"
          dismissible={false}
          message={`${form.verifiedPhone} is verified. Entering a different number below will replace it.`}
        />
      ) : null}
      <NoteCard icon="mail-outline" title="We'll email you the code">
        <AppText muted>
          The code goes to your email address, not to the phone. It confirms the number is yours and typed correctly —
          you don't need to be holding the SIM to complete this.
        </AppText>
      </NoteCard>
      {asksNumber ? (
        <>
          <TextField
            label="Phone number"
            placeholder="+2348012345678"
            keyboardType="phone-pad"
            autoComplete="tel"
            readOnly={form.busy}
            value={form.phone}
            onChangeText={form.typePhone}
            onSubmitEditing={form.sendCode}
            error={form.fieldError}
            hint="Include your country code, e.g. +234 for Nigeria or +233 for Ghana."
          />
          <Button label="Send code" busy={form.busy} onPress={form.sendCode} />
        </>
      ) : (
        <>
          <View style={{ gap: space.sm }}>
            <AppText variant="label">{CODE_LABEL}</AppText>
            <CodeInput
              label={CODE_LABEL}
              length={6}
              placeholder="123456"
              editable={!form.busy}
              invalid={form.fieldError !== null}
              value={form.code}
              onChangeText={form.typeCode}
              onSubmitEditing={form.verify}
            />
            <AppText variant="caption" muted>
              {`Sent to ${form.sentTo}. It's for ${form.phone} and expires in 15 minutes.`}
            </AppText>
            <FormError text={form.fieldError} />
          </View>
          <Button label="Verify" busy={form.busy} onPress={form.verify} />
          <Button label="Use a different number" variant="text" disabled={form.busy} onPress={form.changeNumber} />
        </>
      )}
    </Screen>
  );
}
