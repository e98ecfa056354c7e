/*
 * Presets a text field for the current password; the caller's props are spread last and so replace
 * any preset.
 */
import { TextField, type TextFieldProps } from '@/kit/controls/TextField';

export function CurrentPasswordField(field: TextFieldProps) {
  return (
    <TextField
      accessibilityLabel="Current password"
      placeholder="Current password"
      autoComplete="current-password"
      secret={{ shown: false }}
      {...field}
    />
  );
}
