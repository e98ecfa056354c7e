import { type Ref, useEffect, useImperativeHandle, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';

import { createListeners } from '@/core/listeners';
import { whenIdle } from '@/platform/whenIdle';
import { currentTier } from '@/play/art/graphicsTier';

import { Confetti } from './Confetti';
import {
  type BurstOptions,
  type ConfettiOptions,
  type FloatOptions,
  juiceReducer,
  type JuiceRequest,
  NO_JUICE,
  type RingOptions,
} from './juice';
import { isBlank, loadCelebrations, LottieCelebration, type LottieId } from './LottieCelebration';
import { ParticleBurst } from './ParticleBurst';
import { Ripple } from './Ripple';
import { ScoreFloat } from './ScoreFloat';

/** Starts effects. Coordinates are points from the overlay's top-left corner. */
export type JuiceOverlayHandle = {
  burst(x: number, y: number, options?: BurstOptions): void;
  float(x: number, y: number, text: string, options?: FloatOptions): void;
  confetti(options?: ConfettiOptions): void;
  lottie(id: LottieId, options?: { readonly size?: number }): void;
  ring(x: number, y: number, options?: RingOptions): void;
};

/** Building particles and animations takes a frame of its own, so it waits until the move that they celebrate is drawn. */
const LATE_MS = 50;

/** Draws short celebration effects over a game. They take no touches and never affect the game's state. */
export function JuiceOverlay({ ref }: { readonly ref: Ref<JuiceOverlayHandle> }) {
  const [{ subscribe, view, dispatch, dispatchLate }] = useState(createJuice);
  const juice = useSyncExternalStore(subscribe, view);
  const [width, setWidth] = useState(0);
  const isStill = useReducedMotion();
  useEffect(() => whenIdle(loadCelebrations), []);

  useImperativeHandle(ref, (): JuiceOverlayHandle => {
    const float: JuiceOverlayHandle['float'] = (x, y, text, options) =>
      dispatch({ add: 'float', at: performance.now(), effect: { ...options, x, y, text } });
    // With reduced motion only the score floats remain, because they carry information.
    if (isStill) return { float, burst: skip, confetti: skip, lottie: skip, ring: skip };
    return {
      float,
      burst: (x, y, options) =>
        dispatchLate({ add: 'burst', at: performance.now(), tier: currentTier(), effect: { ...options, x, y } }),
      confetti: (options = {}) => dispatch({ add: 'confetti', effect: options }),
      lottie: (id, options) => {
        if (!isBlank(id)) dispatchLate({ add: 'lottie', effect: { ...options, id } });
      },
      ring: (x, y, options) => dispatch({ add: 'ring', effect: { ...options, x, y } }),
    };
  }, [isStill, dispatch, dispatchLate]);

  const done = (key: number) => () => dispatch({ done: key });
  return (
    <View
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      pointerEvents="none"
      style={StyleSheet.absoluteFill}
    >
      {juice.bursts.map(({ key, ...burst }) => (
        <ParticleBurst {...burst} key={key} />
      ))}
      {juice.confetti.map(({ key, ...confetti }) => (
        <Confetti {...confetti} key={key} onDone={done(key)} />
      ))}
      {juice.rings.map(({ key, ...ring }) => (
        <Ripple {...ring} key={key} onDone={done(key)} />
      ))}
      {juice.lotties.map(({ key, ...lottie }) => (
        <LottieCelebration {...lottie} key={key} onDone={done(key)} />
      ))}
      {/* Floats come last, so that no other effect hides their text. */}
      {juice.floats.map(({ key, ...float }) => (
        <ScoreFloat {...float} key={key} x={keptInside(width, float)} />
      ))}
    </View>
  );
}

/** The effects' store. Like the board it is outside React, so a move and its score floats render in one commit. */
function createJuice() {
  const listeners = createListeners();
  let juice = NO_JUICE;
  let late: JuiceRequest[] = [];

  function dispatch(...requests: JuiceRequest[]): void {
    juice = requests.reduce(juiceReducer, juice);
    listeners.tell();
  }

  return {
    view: () => juice,
    subscribe: listeners.add,
    dispatch,
    /** Effects that are asked for together are mounted together. */
    dispatchLate(request: JuiceRequest): void {
      late.push(request);
      if (late.length > 1) return;
      setTimeout(() => {
        const due = late;
        late = [];
        dispatch(...due);
      }, LATE_MS);
    },
  };
}

/** Moves a float's x inward until its whole text fits inside the overlay. */
function keptInside(
  width: number,
  { x, text, fontSize = 22 }: FloatOptions & { readonly x: number; readonly text: string },
): number {
  const half = text.length * fontSize * 0.3 + 9;
  return width > 2 * half ? Math.min(width - half, Math.max(half, x)) : x;
}

function skip(): void {}
