/*
 * Puts a titled header with a back button above the code form. It passes nothing down: the form
 * reads the e-mail address from the route's parameters by itself.
 */
import { StyleSheet, View } from 'react-native';

import { AppTitleHeader } from '@/kit/controls/AppTitleHeader';

import { CompleteResetPasswordFormUI } from './CompleteResetPasswordFormUI';

/** The screen that the link in a password reset e-mail opens. */
export function AuthCompleteResetPasswordScreen() {
  return (
    <View>
      <AppTitleHeader
        title="COMPLETE RESET PASSWORD"
        useBackButton
        headerStyle={styles.header}
        textStyle={styles.title}
      />
      <CompleteResetPasswordFormUI />
    </View>
  );
}

const styles = StyleSheet.create({ header: { marginTop: 0, marginBottom: 20 }, title: { fontSize: 20 } });
