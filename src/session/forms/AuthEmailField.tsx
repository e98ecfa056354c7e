import type { ComponentProps } from 'react';

import { AuthTextField } from './AuthTextField';

type Props = Omit<ComponentProps<typeof AuthTextField>, 'heading' | 'secret'> & {
  readonly onChangeText: (email: string) => void;
};

/** The e-mail field of the signed-out forms. It drops the blank that a keyboard adds after a suggested address. */
export function AuthEmailField({ onChangeText, ...field }: Props) {
  return (
    <AuthTextField
      heading="Email"
      inputMode="email"
      keyboardType="email-address"
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete="email"
      onChangeText={(text) => onChangeText(text.trim())}
      {...field}
    />
  );
}
