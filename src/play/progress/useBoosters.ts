import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';

import type { AwardListener } from '@/play/attempt/roomTypes';
import { isFirstPress } from '@/play/kit/isFirstPress';

import type { BoosterBag } from './boosterBag';
import type { BoosterKind } from './boosters';

type Room = {
  readonly board: {
    readonly boosters: BoosterBag | null;
    onAward(listener: AwardListener): () => void;
    canPlay(): boolean;
    spendBooster(kind: BoosterKind): boolean;
  };
};

/** The boosters of a game screen. The room awards, saves, restores and resets them by the game's rules. */
export function useBoosters({ board }: Room, onAward?: AwardListener) {
  const bag = board.boosters;
  if (!bag) throw new Error('The rules of this game have no boosters.');
  const { inventory, armed } = useSyncExternalStore(bag.subscribe, bag.view);
  const award = useEffectEvent<AwardListener>((kind, displayLevel) => onAward?.(kind, displayLevel));
  useEffect(() => board.onAward((kind, displayLevel) => award(kind, displayLevel)), [board]);

  return {
    kinds: bag.kinds,
    inventory,
    armed,
    /** For a handler: the booster may have been armed since the last render. */
    latestArmed: () => bag.view().armed,
    count: (kind: BoosterKind) => inventory[kind] ?? 0,
    arm: bag.arm,
    disarm: bag.disarm,
    /** Call right before the `play` that uses the booster. Returns false when none is left or play is closed. */
    spend: (kind: BoosterKind) => board.canPlay() && isFirstPress(kind) && board.spendBooster(kind),
  };
}
