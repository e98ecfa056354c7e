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
  const gate = use(GateContext) ?? noGate;
  const round = useSyncExternalStore(gate.subscribe, gate.round);
  const [decided, decide] = useState({ round: 0, isShown: false });
  if (decided.round === round) return isWanted && (round === 0 || decided.isShown);
  decide({ round, isShown: isWanted });
  return isWanted;
}
