import { Dimensions, StyleSheet } from 'react-native';

import { textStyleOf, type AppTextProps } from '@/kit/controls/AppText';
import { appFonts } from '@/kit/theme/appFonts';
import type { AppTheme } from '@/kit/theme/themes';
import { MIN_TOUCH } from '@/kit/theme/tokens';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type AuthStyles = ReturnType<typeof build>;

const sheets = new Map<AppTheme, AuthStyles>();

/** The styles that the signed-out forms share, in the colours of the active theme. */
export function useAuthStyles(): AuthStyles {
  return authStyles(useAppTheme());
}

/** One sheet for each theme, built when it is first needed. */
function authStyles(theme: AppTheme): AuthStyles {
  const sheet = sheets.get(theme) ?? build(theme);
  sheets.set(theme, sheet);
  return sheet;
}

const GAP = 6;

/** Six boxes and their gaps in a row of 82 % of the window. */
function otpBoxWidth(windowWidth: number): number {
  const row = Math.floor(0.82 * windowWidth);
  return Math.min(44, Math.max(42, Math.round((row - 5 * GAP) / 6)));
}

function build(theme: AppTheme) {
  const text = (look: AppTextProps) => textStyleOf(theme, look);
  const note = text({ size: 15 });
  const link = text({ size: 15, weight: 'bold', color: 'accent' });
  const box = { width: otpBoxWidth(Dimensions.get('window').width), height: 56 };

  return StyleSheet.create({
    // A larger gap than inside a group, so that an error message clearly belongs to the field above it.
    formFieldsHolder: { width: '100%', gap: 14 },
    formGroup: { gap: 8 },
    formLabel: text({ size: 18, weight: 'medium' }),
    errorText: text({ color: 'errorText', center: true }),
    otpError: { marginTop: 12 },
    otpTopNote: { ...text({ size: 16, center: true }), marginBottom: 20 },
    otpInputField: { ...box, marginRight: GAP, textAlign: 'center' },
    lastOtpInputField: { ...box, marginRight: 0, textAlign: 'center' },
    otpInputFieldContent: { fontFamily: appFonts.lexend.semiBold, fontSize: 26, paddingHorizontal: 16 },
    otpTimer: { alignItems: 'center', marginTop: 24, gap: 4 },
    otpTimerNote: text({ muted: true }),
    otpTimerText: text({ size: 30, weight: 'bold', tabular: true }),
    resendOtpHolder: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'center',
      marginTop: 16,
      gap: 6,
    },
    resendNote: note,
    resendOtpTextHolder: { minHeight: MIN_TOUCH, justifyContent: 'center' },
    resendOtp: link,
    resendOtpTimer: text({ size: 15, muted: true, tabular: true }),
    disabled: { opacity: 0.4 },
    submitButtonHolder: { width: '100%', marginTop: 24 },
    submitButtonContent: { minHeight: 52 },
    signUpNoteHolder: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'center',
      marginTop: 24,
    },
    signUpNote: note,
    signUpActionText: link,
    px0: { paddingHorizontal: 0 },
    py0: { paddingVertical: 0 },
    pl0: { paddingLeft: 0 },
    pr0: { paddingRight: 0 },
    pt0: { paddingTop: 0 },
    pb0: { paddingBottom: 0 },
    mt0: { marginTop: 0 },
    mb0: { marginBottom: 0 },
    ml0: { marginLeft: 0 },
    mr0: { marginRight: 0 },
    mx0: { marginHorizontal: 0 },
    my0: { marginVertical: 0 },
  });
}
