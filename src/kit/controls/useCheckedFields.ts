import { useState } from 'react';

type Errors = Readonly<Record<string, string>>;

/** The texts of a form, and what is wrong with each as of the last change. */
export function useCheckedFields<Values extends Readonly<Record<string, string>>>(
  start: Values | (() => Values),
  check: (values: Values) => Errors | undefined,
) {
  const [values, setValues] = useState(start);
  const [errors, setErrors] = useState<Errors>({});

  /** Says whether all of them pass; before they are sent, also without any change. */
  const change = (changed: Partial<Values> = {}): boolean => {
    const next = { ...values, ...changed };
    const failures = check(next);
    setValues(next);
    setErrors(failures ?? {});
    return failures === undefined;
  };

  return { values, errors, change };
}
