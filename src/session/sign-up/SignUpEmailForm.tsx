/*
 * Collects the personal details of a new player, checks them on every change and hands them to
 * `handleFormSubmit` once they pass. `useCheckedFields` holds the values and the current errors,
 * and `useCalmErrors` decides which of those errors are shown yet. The chosen country fills the
 * dialling code and also decides whether marketing e-mail needs a ticked box or just a notice.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';

import { DateOfBirthField } from '@/account/DateOfBirthField';
import { AppText } from '@/kit/controls/AppText';
import { Checkbox } from '@/kit/controls/Checkbox';
import { useCheckedFields } from '@/kit/controls/useCheckedFields';
import { useAction } from '@/kit/data/useAction';
import type { AuthFormFields } from '@/session/authStep';
import AuthUtil from '@/session/AuthUtil';
import { AuthEmailField } from '@/session/forms/AuthEmailField';
import { useAuthStyles } from '@/session/forms/authStyles';
import { AuthTextField, FieldMessage } from '@/session/forms/AuthTextField';
import { OnboardingActionBtn } from '@/session/forms/OnboardingActionBtn';
import { validateJoiPost } from '@/session/validateJoiPost';

import { CountryPhoneCodesUI } from './CountryPhoneCodesUI';

type Errors = Readonly<Record<string, string>>;

type Props = { readonly handleFormSubmit: (details: AuthFormFields) => unknown };

/**
 * `phone_code` and `country_code` have no text field here: the country picker fills them, and they
 * are empty until it first reports a country.
 */
const NOTHING_TYPED = {
  email: '',
  first_name: '',
  last_name: '',
  phone_number: '',
  phone_code: '',
  country_code: '',
  date_of_birth: '',
};
const TYPING_PAUSE_MS = 400;
const CONSENT = 'Email me occasional product news and offers. You can turn this off any time in Settings.';
const NOTICE = "We'll email you occasional product news and offers. You can turn this off any time in Settings.";

/** The first step of signing up by e-mail: who the player is. */
export function SignUpEmailForm({ handleFormSubmit }: Props) {
  const authStyles = useAuthStyles();
  // The refs let the return key lead from first name to last name, e-mail and phone number, where
  // it submits.
  const lastName = useRef<TextInput>(null);
  const email = useRef<TextInput>(null);
  const phone = useRef<TextInput>(null);
  // The schema checks one full number, so '+234' and '8030000001' are tested as '+2348030000001'.
  // The error therefore comes back under `phone`, not `phone_number`, and is read under that name
  // below.
  const { values, errors, change, fill } = useCheckedFields(NOTHING_TYPED, ({ phone_code, phone_number, ...typed }) =>
    validateJoiPost(AuthUtil.createAccountEmailFormSchema, { ...typed, phone: phone_code + phone_number }),
  );
  // The tick survives a change of country, but it counts only while the box is shown.
  const [isTicked, setTicked] = useState(false);
  // Only the messages wait. The Continue button follows the raw `errors`, so a wrong date of birth
  // disables it at once.
  const { shownErrors, showAll } = useCalmErrors(errors);
  // Marketing e-mail needs an opt-in in South Africa or an unknown country; elsewhere a notice is enough.
  const asksForConsent = ['', 'ZA'].includes(values.country_code.toUpperCase());

  // Errors are revealed before the check, so a press on Continue explains itself without the
  // typing pause. If `change` returns false, nothing is handed over; otherwise the handler's
  // result is returned, so the action can wait for it. South Africa with the box unticked gives
  // `marketing_opt_in` false, Ghana gives true.
  const { run: submit } = useAction(() => {
    showAll();
    return change() && handleFormSubmit({ ...values, marketing_opt_in: asksForConsent ? isTicked : true });
  });

  return (
    <View style={authStyles.formFieldsHolder}>
      <View style={styles.row}>
        <View style={styles.fill}>
          <AuthTextField
            heading="First Name"
            label="Enter First Name"
            style={styles.halfWidth}
            value={values.first_name}
            onChangeText={(first_name) => change({ first_name })}
            error={shownErrors.first_name}
            autoComplete="given-name"
            autoCorrect={false}
            returnKeyType="next"
            submitBehavior="submit"
            onSubmitEditing={() => lastName.current?.focus()}
          />
        </View>
        <View style={styles.fill}>
          <AuthTextField
            ref={lastName}
            heading="Last Name"
            label="Enter Last Name"
            style={styles.halfWidth}
            value={values.last_name}
            onChangeText={(last_name) => change({ last_name })}
            error={shownErrors.last_name}
            autoComplete="family-name"
            autoCorrect={false}
            returnKeyType="next"
            submitBehavior="submit"
            onSubmitEditing={() => email.current?.focus()}
          />
        </View>
      </View>
      <AuthEmailField
        ref={email}
        label="Enter Email"
        value={values.email}
        onChangeText={(email) => change({ email })}
        error={shownErrors.email}
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => phone.current?.focus()}
      />
      <View style={authStyles.formGroup}>
        <AppText style={authStyles.formLabel}>Phone Number</AppText>
        <View style={styles.row}>
          <View style={styles.dialCode}>
            <CountryPhoneCodesUI
              onChoose={({ dialCode, code }) => fill({ phone_code: dialCode, country_code: code })}
            />
          </View>
          <View style={styles.fill}>
            <AuthTextField
              ref={phone}
              accessibilityLabel="Phone Number"
              label="Enter Phone Number"
              value={values.phone_number}
              onChangeText={(phone_number) => change({ phone_number })}
              error={Boolean(shownErrors.phone)}
              keyboardType="phone-pad"
              autoComplete="tel-national"
              returnKeyType="done"
              onSubmitEditing={submit}
            />
          </View>
        </View>
        <FieldMessage text={shownErrors.phone} />
      </View>
      <DateOfBirthField
        value={values.date_of_birth}
        onChange={(date_of_birth) => change({ date_of_birth })}
        error={shownErrors.date_of_birth}
      />
      <View style={styles.consent}>
        {asksForConsent ? (
          <Checkbox label={CONSENT} value={isTicked} onChange={setTicked} />
        ) : (
          <AppText muted>{NOTICE}</AppText>
        )}
      </View>
      <OnboardingActionBtn label="Continue" disabled={Boolean(errors.date_of_birth)} onPress={submit} />
    </View>
  );
}

/** Shows a new error only after a pause in typing, so none flashes at the first letter. A fixed error goes at once. */
function useCalmErrors(errors: Errors) {
  // Either the errors as they stood after the last pause, or 'all' once the player has tried to
  // submit.
  const [settled, setSettled] = useState<Errors | 'all'>({});
  // Every new `errors` object restarts the 400 ms, so during quick typing only the last state
  // settles. This also ends 'all': when the errors change after a submit, the settled ones take
  // over again 400 ms later.
  useEffect(() => {
    const pause = setTimeout(() => setSettled(errors), TYPING_PAUSE_MS);
    return () => clearTimeout(pause);
  }, [errors]);
  // Filters the current errors by the settled names. With `email` settled and errors in `email`
  // and `first_name`, only `email` is shown; once `email` is corrected it is no longer in `errors`
  // and disappears without a wait. The text shown is always the current one.
  const shownErrors: Errors =
    settled === 'all' ? errors : Object.fromEntries(Object.entries(errors).filter(([field]) => settled[field]));
  return { shownErrors, showAll: () => setSettled('all') };
}

/**
 * The dialling code has a fixed width of 118, and the phone number beside it takes the rest of the
 * row through `fill`.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  fill: { flex: 1 },
  // A smaller font, so that both labels fit on a narrow phone.
  halfWidth: { fontSize: 15 },
  dialCode: { width: 118 },
  consent: { justifyContent: 'center', minHeight: 48, marginVertical: 12 },
});
