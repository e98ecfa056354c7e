import { useEffect, useSyncExternalStore } from 'react';

import { elapsedSince, now } from '@/core/device/now';
import { getPreference, setPreference } from '@/core/device/preferences';
import { createListeners } from '@/core/listeners';
import type { NotificationKind } from '@/notifications/notificationTypes';
import { isForeground } from '@/platform/appState';
import { createPlayer, setAudioMode, type AudioPlayer } from '@/platform/audio';
import { freeAudioPlayer } from '@/play/sound/freeAudioPlayer';
import { SoundService } from '@/play/sound/SoundService';

export type SoundPrefs = { readonly messages: boolean; readonly other: boolean };

const MESSAGE_KINDS = ['dm_message', 'group_message', 'conversation_group_message', 'mention'];
const KEYS = { messages: 'qlr:sound_messages', other: 'qlr:sound_other' } as const;
const MIN_GAP_MS = 3000;
const VOLUME = 0.6;

let prefs: SoundPrefs = { messages: true, other: false };
let loading: Promise<void> | undefined;
let player: AudioPlayer | undefined;
let lastAttemptAt = 0;
const listeners = createListeners();

function wantsChime(kind: NotificationKind, { messages, other }: SoundPrefs): boolean {
  return MESSAGE_KINDS.includes(kind) ? messages : other;
}

/** A soft sound for a live notification: only in the open app, never during a game, and once for a burst. */
export async function playIncomingSound(kind: NotificationKind): Promise<void> {
  await loadPrefs();
  if (!isForeground() || !wantsChime(kind, prefs) || SoundService.isInRoom()) return;
  if (elapsedSince(lastAttemptAt) < MIN_GAP_MS) return;
  lastAttemptAt = now();
  try {
    // Games play through the silent switch, and set that again when their room opens.
    await setAudioMode({ playsInSilentMode: false });
    player ??= createPlayer(require('@assets/sounds/message-soft.mp3'));
    player.volume = VOLUME;
    player.rewind();
    player.play();
  } catch {
    freeAudioPlayer(player);
    player = undefined;
  }
}

export async function setSoundPref(key: keyof SoundPrefs, on: boolean): Promise<void> {
  await loadPrefs();
  change({ ...prefs, [key]: on });
  await setPreference(KEYS[key], on ? '1' : '0');
}

export function useSoundPrefs(): SoundPrefs {
  useEffect(() => void loadPrefs(), []);
  return useSyncExternalStore(listeners.add, () => prefs);
}

function loadPrefs(): Promise<void> {
  loading ??= Promise.all([getPreference(KEYS.messages), getPreference(KEYS.other)]).then(([messages, other]) =>
    change({ messages: messages !== '0', other: other === '1' }),
  );
  return loading;
}

function change(next: SoundPrefs): void {
  prefs = next;
  listeners.tell();
}
