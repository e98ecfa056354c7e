import { useLatestState } from '@/kit/data/useLatestState';

/** Like `useLatestState`, but the value resets to `initial` whenever the room's `round` changes. */
export function useRoundState<T>(round: number, initial: T) {
  const [drawn, draw, latestKept] = useLatestState({ round, value: initial });
  const valueOf = (kept: typeof drawn) => (kept.round === round ? kept.value : initial);
  const latest = () => valueOf(latestKept());

  function set(next: T): void {
    if (next !== latest()) draw({ round, value: next });
  }

  return [valueOf(drawn), set, latest] as const;
}
