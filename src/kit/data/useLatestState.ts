import { useRef, useState } from 'react';

/**
 * State whose newest value a handler can read: `const [text, setText, latestText] = useLatestState('')`. A busy phone hands
 * over several touches and keys at once, without a render between them. A handler that computes from the rendered value
 * would then undo what the one before it did.
 */
export function useLatestState<T>(initial: T | (() => T)) {
  const [drawn, draw] = useState(initial);
  const latest = useRef(drawn);

  function set(next: T): void {
    latest.current = next;
    draw(() => next);
  }

  return [drawn, set, () => latest.current] as const;
}
