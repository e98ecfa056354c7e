import { createListeners } from '@/core/listeners';

import type { BoosterKind } from './boosters';

export type BoosterCounts = Readonly<Partial<Record<BoosterKind, number>>>;

/** What a saved board stores under `__boosters`. */
export type BoosterSnapshot = {
  readonly inventory: BoosterCounts;
  /** The highest display level that has already been checked for an award. */
  readonly awardedThrough: number;
};

export type BoosterRules = {
  /** The order of the tray and of the awards. */
  readonly kinds: readonly [BoosterKind, ...BoosterKind[]];
  /** The inventory at the start of a round. */
  readonly initial?: BoosterCounts;
  /** The most of one kind that a player can hold. */
  readonly cap?: number;
  /** The first award comes at this display level, and further ones every `everyLevels` levels. */
  readonly fromLevel?: number;
  readonly everyLevels?: number;
};

export type BoosterBag = ReturnType<typeof createBoosterBag>;

type BagView = { readonly inventory: BoosterCounts; readonly armed: BoosterKind | null };

/** The boosters of one round. Changes count at once, so two taps in one event can't both spend the last one. */
export function createBoosterBag({ kinds, initial = {}, cap = 3, fromLevel = 3, everyLevels = 3 }: BoosterRules) {
  const listeners = createListeners();
  let view: BagView = { inventory: initial, armed: null };
  let awardedThrough = 0;
  let isHydrated = false;

  const count = (kind: BoosterKind) => view.inventory[kind] ?? 0;

  function change(next: Partial<BagView>): void {
    view = { ...view, ...next };
    listeners.tell();
  }

  return {
    kinds,
    view: () => view,
    subscribe: listeners.add,

    /** Grants the awards up to this display level, each once a round. */
    reach(level: number, onAward: (kind: BoosterKind, level: number) => void): void {
      for (let passed = awardedThrough + 1; passed <= level; passed += 1) {
        awardedThrough = passed;
        const award = (passed - fromLevel) / everyLevels;
        if (award < 0 || !Number.isInteger(award)) continue;
        const kind = kinds[award % kinds.length] ?? kinds[0];
        change({ inventory: { ...view.inventory, [kind]: Math.max(count(kind), Math.min(cap, count(kind) + 1)) } });
        onAward(kind, passed);
      }
    },

    arm(kind: BoosterKind): void {
      if (count(kind) > 0) change({ armed: view.armed === kind ? null : kind });
    },
    disarm: () => change({ armed: null }),
    spend(kind: BoosterKind): boolean {
      if (count(kind) <= 0) return false;
      change({ inventory: { ...view.inventory, [kind]: count(kind) - 1 } });
      return true;
    },

    getSnapshot: (): BoosterSnapshot => ({ inventory: view.inventory, awardedThrough }),
    /** Replaces the inventory with a saved one. Only the first call of a round has an effect. */
    hydrate(snapshot: unknown): void {
      if (isHydrated) return;
      isHydrated = true;
      const saved = asRecord(snapshot);
      if (typeof saved?.awardedThrough === 'number') awardedThrough = Math.max(awardedThrough, saved.awardedThrough);
      const counts = asRecord(saved?.inventory);
      if (!counts) return;
      const held = kinds.map((kind) => [kind, wholeCount(counts[kind], cap)] as const);
      change({ inventory: Object.fromEntries(held.filter(([, held]) => held > 0)) });
    },
    reset(): void {
      awardedThrough = 0;
      isHydrated = false;
      change({ inventory: initial, armed: null });
    },
  };
}

function asRecord(value: unknown): Readonly<Record<string, unknown>> | null {
  return typeof value === 'object' && value !== null ? (value as Record<string, unknown>) : null;
}

function wholeCount(value: unknown, cap: number): number {
  return typeof value === 'number' && value > 0 ? Math.min(cap, Math.floor(value)) : 0;
}
