import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';

import { type BoosterRules, createBoosterBag } from './boosterBag';
import type { BoosterKind } from './boosters';

type Options = BoosterRules & {
  /** Zero-based. */
  readonly level: number;
  readonly onAward?: (kind: BoosterKind, displayLevel: number) => void;
};

/** The boosters of a game screen; hand the result to the room, which saves, restores and resets them. */
export function useBoosters({ level, onAward, ...rules }: Options) {
  const [bag] = useState(() => createBoosterBag(rules));
  const { inventory, armed } = useSyncExternalStore(bag.subscribe, bag.view);
  const award = useEffectEvent((kind: BoosterKind, displayLevel: number) => onAward?.(kind, displayLevel));
  useEffect(() => bag.reach(level + 1, (kind, displayLevel) => award(kind, displayLevel)), [bag, level]);

  const { arm, disarm, spend, reset, getSnapshot, hydrate } = bag;
  return {
    inventory,
    armed,
    count: (kind: BoosterKind) => inventory[kind] ?? 0,
    arm,
    disarm,
    spend,
    reset,
    getSnapshot,
    hydrate,
  };
}
