import { useRef, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';

import { APP_EMAIL_LOGIN_CALLBACK_ERROR } from '@/core/constants';
import { useClock } from '@/core/device/clock';
import { UserLoginProviderEnum } from '@/core/enums';
import { twoDigits } from '@/core/text/twoDigits';
import { HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import { AppText } from '@/kit/controls/AppText';
import { Touchable } from '@/kit/controls/Touchable';
import { useAction } from '@/kit/data/useAction';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { codeExpiryOf, completeAuthStep, type AuthFormFields } from '@/session/authStep';
import { initiateResetPassword, requestOTP } from '@/session/sessionApi';
import { useAppStore } from '@/store/hooks';

import { useAuthStyles } from './authStyles';
import { OnboardingActionBtn } from './OnboardingActionBtn';
import { useCodeEntry } from './useCodeEntry';

type Props = {
  readonly handleFormSubmit: (values: { readonly otp: string }) => unknown;
  readonly parentFormFields: AuthFormFields;
  readonly updateParentFormFields: (fields: AuthFormFields) => void;
  /** Which request sends a new code. */
  readonly resendAs?: 'reset' | 'sign_in';
};

/** A code lives for an hour, and a new one may be asked for after its first minute. */
const RESEND_BEFORE_EXPIRY_MS = HOUR_MS - MINUTE_MS;

/** The step in which a player types the code that was e-mailed. */
export function AuthOTPFormUI({
  handleFormSubmit,
  parentFormFields,
  updateParentFormFields,
  resendAs = 'sign_in',
}: Props) {
  const authStyles = useAuthStyles();
  const { colors } = useAppTheme();
  const store = useAppStore();
  const [focused, setFocused] = useState(-1);
  const boxes = useRef<(TextInput | null)[]>([]);
  const { digits, error, enter, change, submit, cancel } = useCodeEntry(handleFormSubmit);

  const expiry = Date.parse(parentFormFields.sentOtpExpirationTime ?? '');
  const expirySeconds = useSecondsUntil(expiry);
  const resendSeconds = useSecondsUntil(expiry - RESEND_BEFORE_EXPIRY_MS);

  const borderOf = (box: number) => {
    if (error) return colors.errorText;
    if (box === focused) return colors.accent;
    return colors.fieldBorder;
  };

  const { run: resend } = useAction(async () => {
    cancel();
    const { email } = parentFormFields;
    const send = resendAs === 'reset' ? initiateResetPassword : requestOTP;
    const { EMAIL } = UserLoginProviderEnum;
    await completeAuthStep(store, {
      fallback: APP_EMAIL_LOGIN_CALLBACK_ERROR,
      request: () => send(EMAIL, store.getState().auth.deviceId, { email, loginProvider: EMAIL }),
      onDone: (answer) => updateParentFormFields({ ...parentFormFields, sentOtpExpirationTime: codeExpiryOf(answer) }),
    });
  });

  return (
    <View>
      <AppText style={authStyles.otpTopNote}>Enter the 6-digit verification code {'\n'}we sent you</AppText>
      <View style={styles.boxes}>
        {digits.map((digit, box) => (
          <TextInput
            // The index is a stable key: the boxes are never reordered.
            key={box}
            ref={(input) => {
              boxes.current[box] = input;
            }}
            accessibilityLabel={`Digit ${box + 1} of ${digits.length}`}
            value={digit}
            onFocus={() => {
              setFocused(box);
              enter(box);
            }}
            onBlur={() => setFocused(-1)}
            onChangeText={(text) => boxes.current[change(box, text)]?.focus()}
            onKeyPress={({ nativeEvent }) => {
              // A box that is empty already reports no changed text.
              if (nativeEvent.key === 'Backspace' && !digit && box > 0) boxes.current[change(box - 1, '')]?.focus();
            }}
            placeholder="-"
            placeholderTextColor={colors.mutedText}
            keyboardType="number-pad"
            inputMode="numeric"
            allowFontScaling={false}
            contextMenuHidden
            autoComplete="off"
            autoFocus={box === 0}
            style={[
              box < digits.length - 1 ? authStyles.otpInputField : authStyles.lastOtpInputField,
              authStyles.otpInputFieldContent,
              styles.box,
              { color: colors.onBackground, borderColor: borderOf(box) },
              box === focused && styles.focused,
            ]}
          />
        ))}
      </View>
      <View style={[authStyles.otpError, styles.message]}>
        {error ? (
          <AppText accessibilityRole="alert" aria-live="polite" style={authStyles.errorText}>
            {error}
          </AppText>
        ) : null}
      </View>
      {expirySeconds > 0 ? (
        <View style={authStyles.otpTimer}>
          <AppText style={authStyles.otpTimerNote}>OTP expires in</AppText>
          <AppText style={authStyles.otpTimerText}>{minutesAndSeconds(expirySeconds)}</AppText>
        </View>
      ) : null}
      <View style={authStyles.resendOtpHolder}>
        <AppText style={authStyles.resendNote}>Didn't Receive OTP?</AppText>
        <Touchable disabled={resendSeconds > 0} onPress={() => void resend()} style={authStyles.resendOtpTextHolder}>
          <AppText style={authStyles.resendOtp}>Resend</AppText>
        </Touchable>
        {resendSeconds > 0 ? (
          <AppText style={authStyles.resendOtpTimer}>({minutesAndSeconds(resendSeconds)})</AppText>
        ) : null}
      </View>
      <View style={authStyles.submitButtonHolder}>
        <OnboardingActionBtn label="Continue" onPress={submit} />
      </View>
    </View>
  );
}

/** Whole seconds until a moment; 0 when it has passed or is NaN. */
function useSecondsUntil(moment: number): number {
  return useClock((now) => Math.max(0, Math.floor((moment - now) / 1000)) || 0);
}

function minutesAndSeconds(seconds: number): string {
  return [Math.floor(seconds / 60), seconds % 60].map(twoDigits).join(':');
}

const styles = StyleSheet.create({
  boxes: { flexDirection: 'row', justifyContent: 'center' },
  box: {
    borderWidth: 1.5,
    borderRadius: 12,
    paddingHorizontal: 0,
    paddingVertical: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  focused: { borderWidth: 2 },
  message: { minHeight: 20 },
});
