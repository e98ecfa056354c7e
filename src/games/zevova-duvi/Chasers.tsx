/*
 * Times the golem pack's appearances and drives its rise and fall. One shared value, presence,
 * runs from 0 for out of sight to 1 for fully up; the show object writes it, and the animated
 * style and the visibility check read it. Effects tell the show about closeness, the greeting, the
 * reminders and the catch. The pack's running frames advance only while it is in sight.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  Easing,
  ReduceMotion,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { useRunWindow } from '@/games/runner-kit/screen/useRunWindow';
import { cancelAll } from '@/kit/controls/cancelAll';
import { haptic } from '@/platform/haptics';
import { type Room, useBoard } from '@/play/attempt/useGameRoom';
import { SoundService } from '@/play/sound/SoundService';

import { ChaserPack } from './ChaserPack';
import { closenessOf, createChaserShow, isSurging } from './chaserShow';
import type { TempleDashState } from './engine';

type Props = { readonly room: Room<TempleDashState>; readonly heroSize: number; readonly hidden: boolean };

const REMINDER_EVERY_MS = 13_000;
/** A first run's help card opens one render after play does: the greeting must wait until that is closed. */
const GREETING_AFTER_MS = 100;

/** The pack behind the explorer: it rises at the start, every so often, and at the catch. */
export function Chasers({ room, heroSize, hidden }: Props) {
  const { width, height } = useRunWindow();
  const { isPlaying, round, endReason } = room;
  // Rounded to hundredths so that tiny changes don't render: 0.4567 and 0.4612 both give 0.46.
  const close = useBoard(room, (state) => Math.round(100 * closenessOf(state)) / 100);
  const isCaught = endReason === 'caught';
  const presence = useSharedValue(0);
  const [{ presentChaser, follow }] = useState(() => showWith(presence));
  // The round that was greeted last. The effect below runs again when play resumes, and without
  // this the greeting would repeat after each pause.
  const greetedRound = useRef<number>(null);

  useEffect(() => follow(close, isPlaying), [follow, close, isPlaying]);
  useEffect(() => {
    if (!isPlaying) return undefined;
    const greeting = setTimeout(() => {
      if (greetedRound.current !== round) presentChaser('start');
      greetedRound.current = round;
    }, GREETING_AFTER_MS);
    // The interval starts afresh whenever play resumes, so time before a pause doesn't count
    // towards the next reminder.
    const reminders = setInterval(() => presentChaser('reminder'), REMINDER_EVERY_MS);
    return () => {
      clearTimeout(greeting);
      clearInterval(reminders);
    };
  }, [presentChaser, isPlaying, round]);
  useEffect(() => {
    if (isCaught) presentChaser('caught');
  }, [presentChaser, isCaught]);
  useEffect(() => () => cancelAll(presence), [presence]);

  // The pack is out of sight for most of a run, and each of its steps is a render.
  const [isInSight, setInSight] = useState(false);
  useAnimatedReaction(
    () => presence.get() > 0,
    (isUp, wasUp) => {
      // Crosses to the React thread only when the pack appears or goes, not on every animated
      // frame.
      if (isUp !== wasUp) scheduleOnRN(setInSight, isUp);
    },
  );

  // Full opacity comes early, at a presence of 0.4 (2.5 × 0.4 = 1), when the pack is still 0.72
  // hero sizes below its place.
  const risen = useAnimatedStyle(() => ({
    opacity: Math.min(1, 2.5 * presence.get()),
    transform: [{ translateY: (1 - presence.get()) * heroSize * 1.2 }],
  }));
  return (
    <View style={[styles.base, { bottom: 0.16 * height }]}>
      <ChaserPack
        active={isInSight && (isPlaying || isCaught)}
        close={close}
        heroSize={heroSize}
        hidden={hidden}
        hiddenStyle={styles.hidden}
        packUnit={Math.min(width, 0.4615 * height)}
        surging={isSurging(close)}
        width={width}
        wrapStyle={risen}
      />
    </View>
  );
}

/**
 * Connects the show's timing to the animation, sound and haptics. It is called from a state
 * initialiser, so one show lasts as long as the component.
 */
function showWith(presence: SharedValue<number>) {
  return createChaserShow({
    now: () => performance.now(),
    rise(holdMs, rest) {
      const up = withTiming(1, { duration: 300, easing: Easing.out(Easing.quad) });
      // The pack sinks to rest, not necessarily to 0; with a rest above 0 it stays partly up and
      // counts as in sight.
      const down = withTiming(rest, { duration: 620, easing: Easing.in(Easing.quad) });
      // With reduced motion the pack appears and goes without gliding, but it still stays for its time.
      presence.set(withSequence(ReduceMotion.Never, up, withDelay(holdMs, down, ReduceMotion.Never)));
    },
    settle: (rest) => presence.set(withTiming(rest, { duration: 420 })),
    roar(isLoud) {
      SoundService.play('roar', { volume: 0.8 });
      SoundService.play('specialBlast', { volume: 0.4, rate: 0.45 });
      haptic(isLoud ? 'heavy' : 'medium');
    },
  });
}

const styles = StyleSheet.create({ base: { position: 'absolute', left: 0 }, hidden: { opacity: 0 } });
