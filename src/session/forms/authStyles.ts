import { Dimensions, StyleSheet } from 'react-native';

import { appFonts } from '@/kit/theme/appFonts';
import type { AppTheme } from '@/kit/theme/themes';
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

function build({ colors }: AppTheme) {
  const box = { width: otpBoxWidth(Dimensions.get('window').width), height: 56 };

  return StyleSheet.create({
    // A larger gap than inside a group, so that an error message clearly belongs to the field above it.
    formFieldsHolder: { width: '100%', gap: 14 },
    formGroup: { gap: 8 },
    formLabel: { fontFamily: appFonts.lexend.medium, fontSize: 18, color: colors.onBackground },
    errorText: {
      fontFamily: appFonts.lexend.regular,
      fontSize: 14,
      lineHeight: 20,
      textAlign: 'center',
      color: colors.errorText,
    },
    otpError: { marginTop: 12 },
    otpTopNote: {
      fontFamily: appFonts.lexend.regular,
      fontSize: 16,
      lineHeight: 24,
      textAlign: 'center',
      color: colors.onBackground,
      marginBottom: 20,
    },
    otpInputField: { ...box, marginRight: GAP, textAlign: 'center' },
    lastOtpInputField: { ...box, marginRight: 0, textAlign: 'center' },
    otpInputFieldContent: { fontFamily: appFonts.lexend.semiBold, fontSize: 26, paddingHorizontal: 16 },
    otpTimer: { alignItems: 'center', marginTop: 24, gap: 4 },
    otpTimerNote: { fontFamily: appFonts.lexend.regular, fontSize: 14, color: colors.mutedText },
    otpTimerText: { fontFamily: appFonts.lexend.bold, fontSize: 30, color: colors.onBackground },
    resendOtpHolder: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'center',
      marginTop: 16,
      gap: 6,
    },
    resendNote: { fontFamily: appFonts.lexend.regular, fontSize: 15, color: colors.onBackground },
    resendOtpTextHolder: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    resendOtp: { fontFamily: appFonts.lexend.bold, fontSize: 15, color: colors.accent },
    resendOtpTimer: { fontFamily: appFonts.lexend.regular, fontSize: 15, color: colors.mutedText },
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
    signUpNote: { fontFamily: appFonts.lexend.regular, fontSize: 15, color: colors.onBackground },
    signUpActionText: { fontFamily: appFonts.lexend.bold, fontSize: 15, color: colors.accent },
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
