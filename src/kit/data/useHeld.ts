import { useState } from 'react';

/** The value as it was when the hold began, so that a form doesn't change under the press that saves it. */
export function useHeld<T>(value: T, isHolding: boolean): T {
  const [held, setHeld] = useState(value);
  if (!isHolding && !Object.is(held, value)) setHeld(value);
  return isHolding ? held : value;
}
