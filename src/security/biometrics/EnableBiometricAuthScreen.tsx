/*
 * Offers biometric sign-in with one button to accept and one to decline. The screen holds no
 * state: useBiometricEnrolment supplies the wording and both actions. Accepting runs the device
 * prompt and then the token exchange, while declining only updates the store.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/kit/controls/AppText';
import { AppTitleHeader } from '@/kit/controls/AppTitleHeader';
import { Button } from '@/kit/controls/Button';
import { IconBadge } from '@/kit/controls/IconBadge';
import { space } from '@/kit/theme/tokens';
import { AuthContainerView } from '@/session/forms/AuthContainerView';

import { useBiometricEnrolment } from './useBiometricEnrolment';

/** Stands in place of the signed-in area until the player has accepted or declined biometric sign-in. */
export function EnableBiometricAuthScreen() {
  // The wording starts as "your device biometrics" and is replaced once the device has named what
  // it supports, so the sentence below can change after the first render.
  const { wording, enable, skip } = useBiometricEnrolment();
  return (
    <AuthContainerView>
      <AppTitleHeader title="Enable Biometrics Authentication" />
      <View style={styles.body}>
        <IconBadge icon="finger-print" size={160} round style={styles.icon} />
        <AppText size={15} center style={styles.text}>
          Secure your account with {wording}. Enabling biometrics allows you to quickly and safely log in using your
          device&apos;s biometric scanner.
        </AppText>
        <Button label="Enable Biometrics" onPress={enable} />
        <Button variant="outline" label="Skip for Now" onPress={skip} />
        <AppText variant="caption" muted center>
          You can always change this preference {'\n'}in your account settings.
        </AppText>
      </View>
    </AuthContainerView>
  );
}

const styles = StyleSheet.create({
  body: { gap: space.md },
  icon: { alignSelf: 'center', marginVertical: space.xxl },
  text: { marginBottom: space.xl },
});
