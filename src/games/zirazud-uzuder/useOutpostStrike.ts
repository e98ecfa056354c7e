/*
 * Builds the input, action and effect objects once per mounted screen and ties them to the game
 * room. Before a batch of ticks the station is noted and the look input advances; after it, the
 * batch's events are played as effects, which may set off the two screen flashes. The flashes are
 * shared values that fade by themselves, so they need no React render.
 */
import { useEffect, useRef, useState } from 'react';
import { Dimensions } from 'react-native';
import { type SharedValue, useSharedValue, withTiming } from 'react-native-reanimated';

import { cancelAll } from '@/kit/controls/cancelAll';
import type { RoomGame } from '@/play/attempt/roomTypes';
import { type RoomProps, useBoard, useGameRoom, useRoomParts } from '@/play/attempt/useGameRoom';
import type { JuiceOverlayHandle } from '@/play/kit/JuiceOverlay';
import { useKeyboardControls } from '@/play/kit/useKeyboardControls';
import { useGameGuide } from '@/play/progress/useGameGuide';
import { SoundService } from '@/play/sound/SoundService';

import { COMBAT_SOUNDS, createCombatEffects } from './combatEffects';
import { type OutpostEvents, type OutpostState, stationForWave } from './engine';
import { gameRules } from './gameRules';
import { OUTPOST_GUIDE } from './guide';
import { lookGestures } from './lookGestures';
import { createLookInput, type ScreenSize } from './lookInput';
import { keyBindings, outpostActions } from './outpostActions';

const GAME: RoomGame<OutpostState, OutpostEvents> = {
  ...gameRules,
  drawEveryMs: 100,
  // Timers enter the key only as running or not, so a countdown leaves it unchanged until it ends,
  // while each change of ammo, health or kills makes a new key.
  drawKey: ({ isOver, wave, intermission, killed, ammo, reloadT, hp, grenadeT, duck }) =>
    `${isOver}|${wave}|${intermission > 0}|${killed}|${ammo}|${reloadT > 0}|${hp}|${grenadeT > 0}|${duck}`,
};

const FADE_MS = { hitMarker: 160, hurt: 450 } as const;

/** Connects the shooter to the game room: input, help, and the effects of each batch of ticks. */
export function useOutpostStrike(props: RoomProps) {
  const room = useGameRoom(GAME, props);
  // Waves count from 1, levels from 0.
  const level = useBoard(room, ({ wave }) => wave - 1);
  const guide = useGameGuide({ ...OUTPOST_GUIDE, level, ready: room.isPlaying });
  // Passed as functions to `useState`, so these objects are made on the first render only and keep
  // their identity.
  const [look] = useState(() => createLookInput(room, screenSize));
  const [gestures] = useState(() => lookGestures(look));
  const [actions] = useState(() => outpostActions(room));
  const [effects] = useState(createCombatEffects);
  const [juice, attachJuice] = useState<JuiceOverlayHandle | null>(null);
  const hitMarker = useSharedValue(0);
  const hurt = useSharedValue(0);
  const batchStation = useRef(0);

  useEffect(() => SoundService.preload(COMBAT_SOUNDS), []);
  // Stops fades that are still running when the screen goes away.
  useEffect(() => () => cancelAll(hitMarker, hurt), [hitMarker, hurt]);
  useKeyboardControls({ enabled: room.isPlaying, bindings: keyBindings(actions, look) });
  useRoomParts(room, {
    isHelpOpen: guide.tour !== null,
    // The station is read before the ticks because they may move the game on to the next wave, and
    // the batch's events are played for the station where it began.
    beforeTicks(ticks) {
      batchStation.current = stationForWave(room.live().wave);
      look.glide(ticks);
    },
    onTicks: (events: OutpostEvents) =>
      effects.play(events, batchStation.current, {
        juice,
        size: screenSize(),
        markHit: () => flash(hitMarker, FADE_MS.hitMarker),
        flashHurt: () => flash(hurt, FADE_MS.hurt),
      }),
  });

  return { room, level, guide, look, gestures, actions, cues: effects.cues, attachJuice, hitMarker, hurt };
}

function screenSize(): ScreenSize {
  const { width, height } = Dimensions.get('window');
  // Keeps later arithmetic away from a zero size: a height of 0 becomes 360, one of 200 becomes
  // 240, and a width of 0 becomes 320.
  return { width: Math.max(320, width), height: Math.max(240, height || 360) };
}

function flash(value: SharedValue<number>, duration: number): void {
  // Jumps to full first, so a second hit during a fade starts it afresh instead of continuing from
  // a half-faded value.
  value.set(1);
  value.set(withTiming(0, { duration }));
}
