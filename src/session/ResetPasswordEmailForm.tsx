import { useState } from 'react';
import { View } from 'react-native';

import { useAuthStyles } from './authStyles';
import { AuthTextField } from './AuthTextField';
import AuthUtil from './AuthUtil';
import { OnboardingActionBtn } from './OnboardingActionBtn';
import { validateJoiPost } from './validateJoiPost';

type Props = { readonly handleFormSubmit: (values: { readonly email: string }) => unknown };

export function ResetPasswordEmailForm({ handleFormSubmit }: Props) {
  const authStyles = useAuthStyles();
  const [email, setEmail] = useState('');
  const [error, setError] = useState('');

  const submit = () => {
    const failure = failureOf(email);
    setError(failure);
    if (!failure) handleFormSubmit({ email });
  };

  return (
    <View style={authStyles.formFieldsHolder}>
      <AuthTextField
        heading="Email"
        label="Your Email"
        value={email}
        onChangeText={(text) => {
          setEmail(text);
          setError(failureOf(text));
        }}
        error={error}
        inputMode="email"
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="email"
        returnKeyType="done"
        onSubmitEditing={submit}
      />
      <OnboardingActionBtn label="Continue" onPress={submit} />
    </View>
  );
}

function failureOf(email: string): string {
  return validateJoiPost(AuthUtil.resetPasswordEmailInputSchema, { email })?.email ?? '';
}
