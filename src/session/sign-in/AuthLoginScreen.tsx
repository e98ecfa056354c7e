/*
 * Lays out the ways to sign in: an e-mail button that opens into a form, a fingerprint button and
 * the social providers. Two separate facts decide the biometric part: whether the device can use
 * biometrics now, and whether the store says that the player has turned them on. A press on the
 * fingerprint hands the store to `signInWithBiometrics`, which does the rest. The open form is
 * local state, and it also controls the logo and the centring of the surrounding layout.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ItemYesNoEnum } from '@/core/enums';
import { AppText } from '@/kit/controls/AppText';
import { AppTitleHeader } from '@/kit/controls/AppTitleHeader';
import { Touchable } from '@/kit/controls/Touchable';
import { useAction } from '@/kit/data/useAction';
import { BrandLogo } from '@/kit/theme/BrandLogo';
import { useAppTheme } from '@/kit/theme/useAppTheme';
import { useDeviceBiometrics } from '@/security/biometrics/useDeviceBiometrics';
import { AuthSwitchNote } from '@/session/forms/AuthSwitchNote';
import { OpenEmailFormButton } from '@/session/forms/OpenEmailFormButton';
import { useAuthCentring } from '@/session/forms/useAuthCentring';
import { InAppBrowserNote } from '@/session/social/InAppBrowserNote';
import { SocialLoginUI } from '@/session/social/SocialLoginUI';
import { useAppSelector, useAppStore } from '@/store/hooks';

import { signInWithBiometrics } from './biometricSignIn';
import { LoginFormUI } from './LoginFormUI';

/** Where a signed-out player chooses how to sign in. */
export function AuthLoginScreen() {
  const { colors } = useAppTheme();
  const store = useAppStore();
  const { setCentred } = useAuthCentring();
  const [isFormOpen, setIsFormOpen] = useState(false);
  // The player's own choice, kept in the store. It says nothing about the device, so it is always
  // combined with `canUseBiometrics` below.
  const isBiometricOn = useAppSelector((state) => state.auth.enabledBiometricAuth === ItemYesNoEnum.YES);
  // Values other than 'enrolled' hide the hint as well as the button, so a device without a known
  // finger gets no advice that it cannot follow.
  const canUseBiometrics = useDeviceBiometrics() === 'enrolled';
  // Run through `useAction` so that a second press during a running sign-in does not start
  // another.
  const { run: startBiometrics } = useAction(() => signInWithBiometrics(store));

  // The screen is centred only while the form is closed. The cleanup resets the shared setting, so
  // the next screen does not inherit it.
  useEffect(() => {
    setCentred(!isFormOpen);
    return () => setCentred(false);
  }, [setCentred, isFormOpen]);

  // On an enrolled device, a player with biometrics off sees the hint and one with them on sees
  // the button, so the two are never shown together.
  return (
    <View>
      {isFormOpen ? null : <BrandLogo width={132} style={styles.logo} />}
      <AppTitleHeader title="SIGN IN" headerStyle={styles.header} />
      {canUseBiometrics && !isBiometricOn ? (
        <AppText center muted style={styles.hint}>
          For faster sign in, enable biometrics after signing in.
        </AppText>
      ) : null}
      {isFormOpen ? (
        <LoginFormUI />
      ) : (
        <OpenEmailFormButton text="Sign in with Email" onPress={() => setIsFormOpen(true)} />
      )}
      {canUseBiometrics && isBiometricOn ? (
        <Touchable
          label="Sign in with biometrics"
          onPress={() => void startBiometrics()}
          style={[styles.fingerprint, { borderColor: colors.accent }]}
        >
          <MaterialCommunityIcons aria-hidden name="fingerprint" size={32} color={colors.accent} />
        </Touchable>
      ) : null}
      <InAppBrowserNote />
      <SocialLoginUI />
      <AuthSwitchNote question="Don't Have an Account?" action="Sign Up" href="/auth/sign-up" />
    </View>
  );
}

/**
 * The fingerprint button is a circle because its radius of 28 is half of its side of 56.
 */
const styles = StyleSheet.create({
  logo: { alignSelf: 'center', marginBottom: 12 },
  header: { marginTop: 0, marginBottom: 20 },
  hint: { alignSelf: 'center', maxWidth: 260, marginBottom: 20 },
  fingerprint: {
    width: 56,
    height: 56,
    borderRadius: 28,
    borderWidth: 1.5,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 20,
  },
});
