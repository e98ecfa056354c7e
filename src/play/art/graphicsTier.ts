import { useSyncExternalStore } from 'react';

import { getPreference, setPreference } from '@/core/device/preferences';
import { createListeners } from '@/core/listeners';
import { totalMemory } from '@/platform/deviceFacts';

import { createStepDown } from './stepDown';

/** The player's preference: "auto" follows the device, "smooth" forces the low tier, "best" the high one. */
export type GraphicsPref = 'auto' | 'smooth' | 'best';
/** How expensive the games' graphics may be. It never affects a game's rules. */
export type GraphicsTier = 'low' | 'high';

const SETTINGS = {
  low: { glDprCap: 1.5, particleScale: 0.5, ambientFx: false },
  high: { glDprCap: 2, particleScale: 1, ambientFx: true },
} as const;

type TierSettings = (typeof SETTINGS)[GraphicsTier];

const PREFERENCE_KEY = 'qlr:graphics';
/** @public */
export const LOW_MEMORY_BYTES = 3.2 * 1024 ** 3;
/** @public */
export const LOW_CORES = 4;

const stepDown = createStepDown();
const listeners = createListeners();
let preference: GraphicsPref = 'auto';
let isSteppedDown = false;
let deviceTier: GraphicsTier | null = null;

void readPreference();

export function currentTier(): GraphicsTier {
  if (preference !== 'auto') return preference === 'smooth' ? 'low' : 'high';
  return isSteppedDown ? 'low' : classifiedTier();
}

export function currentSettings(): TierSettings {
  return tierSettings(currentTier());
}

/** Reports one frame's duration. Persistently slow frames switch to the low tier for whatever is built afterwards. */
export function reportFrame(ms: number): void {
  if (preference !== 'auto' || isSteppedDown || classifiedTier() !== 'high') return;
  if (stepDown.frame(ms)) isSteppedDown = true;
}

export async function setGraphicsPref(wanted: GraphicsPref): Promise<void> {
  if (wanted === 'auto') isSteppedDown = false;
  choose(wanted);
  await setPreference(PREFERENCE_KEY, wanted);
}

export function useGraphicsPref(): GraphicsPref {
  return useSyncExternalStore(listeners.add, () => preference);
}

/**
 * The tier for a device with this memory (bytes) and core count; either may be unknown.
 * @public
 */
export function classifyTier({
  memory,
  cores,
}: {
  readonly memory: number | null;
  readonly cores: number | null;
}): GraphicsTier {
  if (memory !== null && memory > 0 && memory < LOW_MEMORY_BYTES) return 'low';
  return cores !== null && cores >= 1 && cores <= LOW_CORES ? 'low' : 'high';
}

/** @public */
export function tierSettings(tier: GraphicsTier): TierSettings {
  return tier === 'low' ? SETTINGS.low : SETTINGS.high;
}

/** How many particles a burst of `count` has on that tier. */
export function scaledCount(count: number, tier: GraphicsTier): number {
  return Math.max(1, Math.round(count * tierSettings(tier).particleScale));
}

async function readPreference(): Promise<void> {
  const stored = await getPreference(PREFERENCE_KEY);
  if (stored === 'auto' || stored === 'smooth' || stored === 'best') choose(stored);
}

function classifiedTier(): GraphicsTier {
  deviceTier ??= classifyTier({ memory: memoryOrNull(), cores: null });
  return deviceTier;
}

function memoryOrNull(): number | null {
  try {
    return totalMemory();
  } catch {
    return null;
  }
}

function choose(wanted: GraphicsPref): void {
  preference = wanted;
  listeners.tell();
}
