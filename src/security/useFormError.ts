import { useState } from 'react';

type FormFailure = { readonly field?: string; readonly message: string };

/** A form's last error. It stands under the input that it names, or in the banner when no such input is on screen. */
export function useFormError(visibleFields: readonly string[]) {
  const [error, set] = useState<FormFailure | null>(null);
  return {
    banner: error && !visibleFields.includes(error.field ?? '') ? error.message : null,
    under: (field: string) => (error?.field === field ? error.message : null),
    set,
    clear: () => set(null),
    /** Wraps an input's change handler, so that typing clears that input's error. */
    clearing: (field: string, onChange: (text: string) => void) => (text: string) => {
      if (error?.field === field) set(null);
      onChange(text);
    },
  };
}
