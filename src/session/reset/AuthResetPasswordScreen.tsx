/*
 * Holds the state of the password reset: the current step and the fields gathered so far.
 * ResetPasswordFormUI gets both with their setters and moves the steps on, while the header title
 * follows the step.
 */
import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { FormTypes } from '@/core/enums';
import { AppTitleHeader } from '@/kit/controls/AppTitleHeader';
import type { AuthFormFields } from '@/session/authStep';

import { ResetPasswordFormUI } from './ResetPasswordFormUI';

const TITLES = {
  [FormTypes.EMAIL]: 'RESET PASSWORD',
  [FormTypes.OTP]: 'OTP VERIFICATION',
  [FormTypes.PASSWORD]: 'CREATE NEW PASSWORD',
} as const;

/** The password reset. The link in its e-mail names the address and opens it at the code. */
export function AuthResetPasswordScreen() {
  const { emailParam = '' } = useLocalSearchParams<{ emailParam?: string }>();
  // The parameter counts at the first render alone; from then on the form sets the step.
  const [formType, setFormType] = useState<FormTypes>(emailParam ? FormTypes.OTP : FormTypes.EMAIL);
  // Starting at the code skips the e-mail form, so the address has to be filled in here.
  const [fields, setFields] = useState<AuthFormFields>({ email: emailParam });
  return (
    <View>
      <AppTitleHeader title={TITLES[formType]} useBackButton headerStyle={styles.header} />
      <ResetPasswordFormUI
        formType={formType}
        setFormType={setFormType}
        parentFormFields={fields}
        updateParentFormFields={setFields}
      />
    </View>
  );
}

const styles = StyleSheet.create({ header: { marginTop: 0, marginBottom: 20 } });
