/*
 * Asks for the e-mail address that starts a password reset. The form keeps and checks the text
 * itself and hands it to its parent after the check passes, so the parent never sees a half-typed
 * address.
 */
import { View } from 'react-native';

import { useCheckedFields } from '@/kit/controls/useCheckedFields';
import { useAction } from '@/kit/data/useAction';
import AuthUtil from '@/session/AuthUtil';
import { AuthEmailField } from '@/session/forms/AuthEmailField';
import { useAuthStyles } from '@/session/forms/authStyles';
import { OnboardingActionBtn } from '@/session/forms/OnboardingActionBtn';
import { validateJoiPost } from '@/session/validateJoiPost';

type Props = { readonly handleFormSubmit: (values: { readonly email: string }) => unknown };

export function ResetPasswordEmailForm({ handleFormSubmit }: Props) {
  const authStyles = useAuthStyles();
  const { values, errors, change } = useCheckedFields({ email: '' }, (typed) =>
    validateJoiPost(AuthUtil.resetPasswordEmailInputSchema, typed),
  );

  // The result of handleFormSubmit is returned, so its promise reaches useAction. The keyboard's
  // done key and the button share this one action.
  const { run: submit } = useAction(() => change() && handleFormSubmit(values));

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
