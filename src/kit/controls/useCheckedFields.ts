import { useState } from 'react';

import { useLatestState } from '@/kit/data/useLatestState';

type Errors = Readonly<Record<string, string>>;

/** A form's text values and their validation errors, both updated on every change. */
export function useCheckedFields<Values extends Readonly<Record<string, string>>>(
  start: Values | (() => Values),
  check: (values: Values) => Errors | undefined,
) {
  const [values, setValues, latestValues] = useLatestState(start);
  const [errors, setErrors] = useState<Errors>({});

  /** Applies a change and returns whether all fields are valid. Call it without arguments to validate on submit. */
  const change = (changed: Partial<Values> = {}): boolean => {
    const next = { ...latestValues(), ...changed };
    const failures = check(next);
    setValues(next);
    setErrors(failures ?? {});
    return failures === undefined;
  };

  return { values, errors, change };
}
