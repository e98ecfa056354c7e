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

  /** For what the form fills in by itself: it shows no errors. */
  const fill = (changed: Partial<Values>): Values => {
    const next = { ...latestValues(), ...changed };
    setValues(next);
    return next;
  };

  /** Applies a change and returns whether all fields are valid. Call it without arguments to validate on submit. */
  const change = (changed: Partial<Values> = {}): boolean => {
    const failures = check(fill(changed));
    setErrors(failures ?? {});
    return failures === undefined;
  };

  return { values, errors, change, fill };
}
