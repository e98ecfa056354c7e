/*
 * Asks for the e-mail address of the account whose password is to be reset. `useCheckedFields`
 * holds the value and its error, using the reset schema as the check, and the parent's handler
 * decides what happens with a valid address.
 */
import { View } from 'react-native';

import { AuthEmailField } from './AuthEmailField';
import { useAuthStyles } from './authStyles';
import AuthUtil from './AuthUtil';
import { OnboardingActionBtn } from './OnboardingActionBtn';
import { useCheckedFields } from './useCheckedFields';
import { validateJoiPost } from './validateJoiPost';

type Props = { readonly handleFormSubmit: (values: { readonly email: string }) => unknown };

export function ResetPasswordEmailForm({ handleFormSubmit }: Props) {
  const authStyles = useAuthStyles();
  const { values, errors, change } = useCheckedFields({ email: '' }, (typed) =>
    validateJoiPost(AuthUtil.resetPasswordEmailInputSchema, typed),
  );

  const submit = () => {
    // `change()` without a new value serves as the final check: the handler runs only if it
    // returns true. The keyboard's done key and the button both come through here.
    if (change()) handleFormSubmit(values);
  };

  return (
    <View style={authStyles.formFieldsHolder}>
      <AuthEmailField
        label="Your Email"
        value={values.email}
        onChangeText={(email) => change({ email })}
        error={errors.email}
        returnKeyType="done"
        onSubmitEditing={submit}
      />
      <OnboardingActionBtn label="Continue" onPress={submit} />
    </View>
  );
}
