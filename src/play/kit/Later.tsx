import { type ReactNode, useState } from 'react';

import { useDoneAfter } from './useDoneAfter';

/** Mounts its children after a delay. Large effects use it to keep their views out of the frame that draws the move. */
export function Later({ ms, children }: { readonly ms: number; readonly children: ReactNode }) {
  const [isDue, setDue] = useState(false);
  useDoneAfter(ms, () => setDue(true));
  return isDue ? children : null;
}
