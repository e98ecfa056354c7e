/*
 * Walks the user through turning on the second factor: prove the password, scan the key, enter the
 * first code. There is no step counter; the card on show follows from the hook's isOn, setup and
 * lacksPassword, and next runs the request that fits the current step. The keyboard's submit key
 * and the button call the same next.run, and an error from either step goes to the surrounding
 * SecurityScreen.
 */
import { router } from 'expo-router';
import type { ReactNode } from 'react';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';
import { Card } from '@/kit/controls/Card';
import { CodeInput } from '@/kit/controls/CodeInput';
import { space } from '@/kit/theme/tokens';
import { SecurityScreen } from '@/security/SecurityScreen';

import { CurrentPasswordField } from './CurrentPasswordField';
import { SetupKey } from './SetupKey';
import { AUTHENTICATOR_CODE_LENGTH, useTwoFactorSetup } from './useTwoFactorSetup';

export function TwoFactorSetupScreen() {
  const { isOn, lacksPassword, password, setPassword, code, setCode, setup, next } = useTwoFactorSetup();
  // The order of the tests matters. isOn comes first, so the QR code and key leave the screen as
  // soon as the record says the factor is on, though setup is still set. setup comes before the
  // password cards, since a received key means that step is done. The verify button waits for 6
  // characters, but the keyboard's submit key is not held back by it; the hook's confirm checks
  // the length again for that path.
  return (
    <SecurityScreen
      title="Turn on 2FA"
      fallbackHref="/user/security/2fa"
      error={next.error}
      onClearError={next.clearError}
      note="Anyone with this QR or setup key can produce valid codes — treat it like your password. We never display it again after this screen."
    >
      {isOn ? (
        <Step
          title="2FA is on"
          text="Keep the Brevanto entry in your authenticator app: you need its code at every sign-in. If you have no backup codes yet, get them now."
        >
          <Button label="Get backup codes" onPress={() => router.dismissTo('/user/security/2fa')} />
        </Step>
      ) : setup ? (
        <>
          <Step
            tag="STEP 2 of 2"
            title="Scan with your authenticator"
            text="Open Google Authenticator, Authy, 1Password or similar and scan the QR below. Then enter the 6-digit code it shows for Brevanto."
          >
            <SetupKey {...setup} />
          </Step>
          <Step title="Enter the 6-digit code">
            <CodeInput
              label="6-digit code"
              length={AUTHENTICATOR_CODE_LENGTH}
              placeholder="123 456"
              value={code}
              onChangeText={setCode}
              onSubmitEditing={() => void next.run()}
            />
            <Button
              label="Verify and turn on 2FA"
              disabled={code.length < AUTHENTICATOR_CODE_LENGTH}
              busy={next.busy}
              onPress={next.run}
            />
          </Step>
        </>
      ) : lacksPassword ? (
        <Step
          tag="STEP 1 of 2"
          title="Create a password first"
          text="You signed in with a social account, so you don't have a password yet. Set one to enable two-factor authentication."
        >
          <Button label="Create password" onPress={() => router.push('/user/security/password?mode=create')} />
        </Step>
      ) : (
        <Step
          tag="STEP 1 of 2"
          title="Confirm it's you"
          text="Enter your current password to start 2FA setup. We'll show you a QR code to scan into your authenticator app next."
        >
          <CurrentPasswordField value={password} onChangeText={setPassword} onSubmitEditing={() => void next.run()} />
          <Button label="Continue" busy={next.busy} onPress={next.run} />
        </Step>
      )}
    </SecurityScreen>
  );
}

type StepProps = {
  /**
   * Left out on the code entry card, which belongs to the step above it, and on the final card,
   * which is no longer a step.
   */
  readonly tag?: string;
  readonly title: string;
  readonly text?: string;
  readonly children: ReactNode;
};

/**
 * Tag and text are tested for truthiness, so an empty string is skipped like undefined and leaves
 * no blank line in the card.
 */
function Step({ tag, title, text, children }: StepProps) {
  return (
    <Card gap={space.md}>
      {tag ? (
        <AppText variant="caption" weight="semiBold" color="accent">
          {tag}
        </AppText>
      ) : null}
      <AppText variant="heading" header>
        {title}
      </AppText>
      {text ? <AppText muted>{text}</AppText> : null}
      {children}
    </Card>
  );
}
