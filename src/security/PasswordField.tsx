import { useState } from 'react';

import { TextField, type TextFieldProps } from '@/kit/controls/TextField';

/** A password input with its own show/hide button. */
export function PasswordField(field: TextFieldProps) {
  const [shown, setShown] = useState(false);
  return <TextField {...field} secret={{ shown, toggle: () => setShown(!shown) }} />;
}
