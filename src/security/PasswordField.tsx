import { useState } from 'react';

import { TextField, type TextFieldProps } from '@/kit/controls/TextField';

/** A hidden input with its own eye button. */
export function PasswordField(field: TextFieldProps) {
  const [shown, setShown] = useState(false);
  return <TextField {...field} secret={{ shown, toggle: () => setShown(!shown) }} />;
}
