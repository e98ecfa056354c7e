import { use, useLayoutEffect, useState, useSyncExternalStore } from 'react';

import { GateContext } from './drawTogetherGate';

const noGate = { subscribe: () => () => {}, round: () => 0 };

/** Keeps the skeleton of the surrounding `DrawTogether` up while `isAwaited`; an 'optional' part only for a moment. */
export function useHold(isAwaited: boolean, part: 'required' | 'optional' = 'required'): void {
  const gate = use(GateContext);
  useLayoutEffect(() => (isAwaited ? gate?.hold(part) : undefined), [gate, isAwaited, part]);
}

/**
 * For a part that stands above others and comes and goes: whether it may take its place now. Inside a `DrawTogether`, a
 * part that arrives while the player looks at the screen waits for the next visit or refresh.
 */
export function useInPlace(isWanted: boolean): boolean {
  return useArranged(isWanted) && isWanted;
}

/** For the order of a screen's parts. Inside a `DrawTogether` the value changes only with the next visit or refresh. */
export function useArranged<T>(newest: T): T {
  const gate = use(GateContext) ?? noGate;
  const round = useSyncExternalStore(gate.subscribe, gate.round);
  const [arranged, arrange] = useState({ round, value: newest });
  if (arranged.round === round) return round === 0 ? newest : arranged.value;
  arrange({ round, value: newest });
  return newest;
}
