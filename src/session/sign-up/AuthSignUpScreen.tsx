/*
 * Guides a new player through the sign-up steps and offers the social providers beside the first
 * one. The screen owns the current step and the collected fields, and `SignUpFormUI` receives both
 * with their setters, so the entries outlast a change of step. A player sent here from a refused
 * sign-in skips the first step and starts at the code.
 */
import { useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rememberInvite } from '@/core/analytics/signupMemory';
import { FormTypes } from '@/core/enums';
import { AppTitleHeader } from '@/kit/controls/AppTitleHeader';
import type { AuthFormFields } from '@/session/authStep';
import { AuthSwitchNote } from '@/session/forms/AuthSwitchNote';
import { OpenEmailFormButton } from '@/session/forms/OpenEmailFormButton';
import { useAuthCentring } from '@/session/forms/useAuthCentring';
import { takePendingConfirmation } from '@/session/pendingConfirmation';
import { InAppBrowserNote } from '@/session/social/InAppBrowserNote';
import { SocialLoginUI } from '@/session/social/SocialLoginUI';

import { SignUpFormUI } from './SignUpFormUI';
import { SignUpHeardFromField } from './SignUpHeardFromField';
import { SignUpInviteField } from './SignUpInviteField';
import { useRouteInvite } from './useRouteInvite';

/**
 * Needs an entry for each step that `formType` can take, as the header looks its title up here.
 */
const TITLES = {
  [FormTypes.EMAIL]: 'SIGN UP',
  [FormTypes.PASSWORD]: 'CREATE PASSWORD',
  [FormTypes.OTP]: 'OTP VERIFICATION',
} as const;

/** Where a player joins, by e-mail or through a provider. */
export function AuthSignUpScreen() {
  const { setCentred } = useAuthCentring();
  const { step } = useLocalSearchParams();
  // An account whose e-mail is still unconfirmed starts at the code step.
  const [unconfirmed] = useState(() => (step === 'confirm' ? takePendingConfirmation() : undefined));
  // With `step` at 'confirm' but no address waiting, `unconfirmed` is undefined and the screen
  // opens as a normal sign-up, at the e-mail step with the form closed.
  const [formType, setFormType] = useState<FormTypes>(unconfirmed ? FormTypes.OTP : FormTypes.EMAIL);
  const [fields, setFields] = useState<AuthFormFields>({ email: unconfirmed ?? '' });
  // The code step lives inside the form, so it has to be open from the start for an unconfirmed
  // account.
  const [isFormOpen, setFormOpen] = useState(Boolean(unconfirmed));
  // The invite, the 'heard from' field and the social buttons belong to this step alone; they go
  // once the player has moved on by e-mail.
  const isFirstStep = formType === FormTypes.EMAIL;

  // Remember the link's code here and not in the field, so that a code which the player erased stays erased.
  const routeInvite = useRouteInvite();
  // Runs again only when the link's invite changes, not at each render.
  useEffect(() => rememberInvite(routeInvite), [routeInvite]);

  // Centres the layout while the form is closed, and resets it on leaving so that other screens
  // are not affected.
  useEffect(() => {
    setCentred(!isFormOpen);
    return () => setCentred(false);
  }, [setCentred, isFormOpen]);

  return (
    <View>
      <AppTitleHeader title={TITLES[formType]} useBackButton fallbackHref="/auth/login" headerStyle={styles.header} />
      {isFirstStep ? (
        <View style={styles.extras}>
          <InAppBrowserNote />
          <SignUpInviteField />
          <SignUpHeardFromField />
        </View>
      ) : null}
      {isFormOpen ? (
        <SignUpFormUI
          formType={formType}
          setFormType={setFormType}
          parentFormFields={fields}
          updateParentFormFields={setFields}
        />
      ) : (
        <OpenEmailFormButton text="Sign up with Email" onPress={() => setFormOpen(true)} />
      )}
      {isFirstStep ? <SocialLoginUI sectionTitle="Sign Up With" /> : null}
      <AuthSwitchNote question="Already have an account?" action="Sign In" href="/auth/login" />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { marginTop: 0, marginBottom: 20 },
  extras: { gap: 24, marginBottom: 28 },
});
