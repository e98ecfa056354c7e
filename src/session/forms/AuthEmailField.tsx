import type { ComponentProps } from 'react';

import { AuthTextField } from './AuthTextField';

/** The e-mail field of the signed-out forms. */
export function AuthEmailField(field: Omit<ComponentProps<typeof AuthTextField>, 'heading' | 'secret'>) {
  return (
    <AuthTextField
      heading="Email"
      inputMode="email"
      keyboardType="email-address"
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete="email"
      {...field}
    />
  );
}
