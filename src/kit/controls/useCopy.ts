import { useEffect, useState } from 'react';

import { copyText } from '@/platform/clipboard';
import { haptic } from '@/platform/haptics';

export type CopyOptions = {
  /** How long `copied` stays set. */
  readonly holdMs?: number;
  readonly withHaptic?: boolean;
};

/** Copies a text. `copied` is that text for a moment afterwards, and stays null when the clipboard refused it. */
export function useCopy({ holdMs = 1800, withHaptic = false }: CopyOptions = {}) {
  const [last, setLast] = useState<{ readonly text: string } | null>(null);

  useEffect(() => {
    if (!last) return undefined;
    const timer = setTimeout(() => setLast(null), holdMs);
    return () => clearTimeout(timer);
  }, [last, holdMs]);

  async function copy(text: string): Promise<void> {
    if (!(await copyText(text))) return;
    if (withHaptic) haptic('light');
    setLast({ text });
  }

  return { copied: last?.text ?? null, copy };
}
