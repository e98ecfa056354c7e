import { useSyncExternalStore } from 'react';

import { getPreference, setPreference } from '@/core/device/preferences';
import { createListeners } from '@/core/listeners';

/** How far a swipe turns the view. The display settings import this file, so it imports nothing of the game. */
export const SENS_LABELS = ['Very low', 'Low', 'Normal', 'High', 'Very high'] as const;
const SENS_MULT = [0.6, 0.8, 1, 1.5, 2.2] as const;
const SENS_DEFAULT = 2;
const PREFERENCE_KEY = 'qlr:outpost:sens';

const listeners = createListeners();
let index = SENS_DEFAULT;
/** A choice made in this app run overrides the stored one, even if that is read later. */
let isChosen = false;

void getPreference(PREFERENCE_KEY).then((text) => {
  const stored = text ? Number(text) : NaN;
  if (isChosen || SENS_MULT[stored] === undefined) return;
  index = stored;
  listeners.tell();
});

/** The position in `SENS_LABELS`. */
export function currentSensitivity(): number {
  return index;
}

export function sensitivityMultiplier(): number {
  return SENS_MULT[index] ?? 1;
}

/** Applies at once. A write that fails is ignored: the choice still holds until the app ends. */
export async function setOutpostSensitivity(position: number): Promise<void> {
  index = position;
  isChosen = true;
  listeners.tell();
  await setPreference(PREFERENCE_KEY, String(position));
}

export function useOutpostSensitivity(): number {
  return useSyncExternalStore(listeners.add, currentSensitivity);
}
