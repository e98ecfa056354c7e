/*
 * Checks what a runner shows while its pictures load, and how its frame timers count. The sprite
 * tests fire each image's load event by hand, then read which sheet is opaque and how far it is
 * shifted. The timer tests replace `requestAnimationFrame` with a queue, so that each frame comes
 * at a chosen time.
 */
import { act, fireEvent, render, renderHook, screen, within } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { StyleSheet, Text } from 'react-native';
import { getAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import type { ReactTestInstance } from 'react-test-renderer';

import { actionFpsFor, heldActionFrame, useActionSequence, useRunFrame } from './frameTimers';
import { RunnerSprite } from './RunnerSprite';
import { spriteAtlasFamilies } from './spriteAtlases';

/**
 * An object, so that a test can change the host after the mock is set up. Jest lifts `jest.mock`
 * above the imports and lets its factory use outer variables only if their names begin with
 * "mock".
 */
const mockHost = { base: 'https://art.test' };
jest.mock('@/play/art/gameArt', () => ({
  charArt: (name: string) => (mockHost.base ? `${mockHost.base}/games/characters/${name}.webp` : null),
}));

/**
 * The sprite is `aria-hidden`, so queries would otherwise skip everything in it.
 */
const HIDDEN_TOO = { includeHiddenElements: true };
const WARM = ['nova-run', 'nova-jump', 'nova-slide'].map((family) => ({ family, frames: 6 }));
const sprite = (pose: string | null, frames = 6, step?: number) => (
  <RunnerSprite
    fallback={<Text>drawn</Text>}
    frames={frames}
    height={100}
    pose={pose}
    step={step === undefined ? null : ({ get: () => step } as SharedValue<number>)}
    warmFamilies={WARM}
    width={100}
  />
);
const sheet = (family: string) => screen.queryByTestId(family, HIDDEN_TOO);
const mounted = () => spriteAtlasFamilies().filter(sheet);
const paint = (family: string) =>
  fireEvent(within(screen.getByTestId(family, HIDDEN_TOO)).UNSAFE_getByType(Image), 'load');
const isDrawn = () => screen.queryByText('drawn', HIDDEN_TOO) !== null;

function shiftOf(window: ReactTestInstance) {
  // The string type limits the search to host elements; the components around them can carry the
  // same props.
  const sheet = window.find(({ type, props }) => typeof type === 'string' && props.jestAnimatedStyle);
  return getAnimatedStyle(sheet as never).transform as [{ translateX: number }, { translateY: number }];
}

/** The visible sheet, with the column and row of its visible cell. */
function shown() {
  return mounted().flatMap((family) => {
    const window = screen.getByTestId(family, HIDDEN_TOO);
    const [{ translateX }, { translateY }] = shiftOf(window);
    const isVisible = StyleSheet.flatten(window.props.style).opacity === 1;
    // Cells are taken as 100 points wide and high, so a shift of -200 and -100 reads as "2,1".
    return isVisible ? [`${family} ${Math.abs(translateX) / 100},${Math.abs(translateY) / 100}`] : [];
  });
}

/** A sheet moves one frame after the render. */
async function settled() {
  await act(() => new Promise((resolve) => requestAnimationFrame(resolve)));
  return shown();
}

beforeEach(() => {
  mockHost.base = 'https://art.test';
});

test('a runner is never a blank box: the drawn figure, then the last painted sheet, stand in for one that loads', async () => {
  render(sprite('nova-run-7', 15));
  // Warming goes one sheet at a time, so `nova-jump` mounts only after `nova-run` has painted, and
  // `nova-slide` still waits.
  expect([isDrawn(), mounted()]).toEqual([true, ['nova-run']]);
  paint('nova-run');
  expect([isDrawn(), await settled(), mounted()]).toEqual([false, ['nova-run 1,1'], ['nova-jump', 'nova-run']]);

  screen.rerender(sprite('nova-jump-3'));
  // The jump sheet has not painted yet, so the run sheet stays visible. It is no longer the wanted
  // family and gets no cells, hence its first cell.
  expect(await settled()).toEqual(['nova-run 0,0']);
  paint('nova-jump');
  expect(await settled()).toEqual(['nova-jump 2,0']);
  screen.rerender(sprite('nova-run-99', 15));
  expect(await settled()).toEqual(['nova-run 0,0']);

  // `step` wins over the pose: 6 picks the seventh cell of the strip, and the 2 in the name is
  // ignored.
  screen.rerender(sprite('nova-run-2', 15, 6));
  expect(await settled()).toEqual(['nova-run 2,1']);

  // The still has no sheet, so `SheetLayers` gets no wanted strip and turns all its sheets
  // transparent, though they stay mounted.
  screen.rerender(sprite('nova-hero', 1));
  expect([isDrawn(), shown()]).toEqual([false, []]);
});

test.each([
  ['without a pose', null, 'https://art.test'],
  ['without a content host', 'nova-run-5', ''],
  ['for a still that has not come', 'stranger-hero', 'https://art.test'],
])('%s the drawn figure shows', (_, pose, base) => {
  mockHost.base = base;
  render(sprite(pose, pose === 'stranger-hero' ? 1 : 15));
  expect([isDrawn(), shown()]).toEqual([true, []]);
});

describe('frame timers', () => {
  const waiting = new Map<number, (at: number) => void>();
  let lastId = 0;
  const frameAt = (at: number) =>
    act(() => {
      // The copy keeps a callback that asks for its next frame from being run again in the same
      // pass. `delete` returns false for a frame that an earlier callback cancelled, which is then
      // skipped.
      for (const [id, run] of Array.from(waiting)) if (waiting.delete(id)) run(at);
    });
  beforeEach(() => {
    waiting.clear();
    jest.spyOn(globalThis, 'requestAnimationFrame').mockImplementation((run) => {
      waiting.set((lastId += 1), run);
      return lastId;
    });
    jest.spyOn(globalThis, 'cancelAnimationFrame').mockImplementation((id) => void waiting.delete(id ?? 0));
  });
  afterEach(() => jest.restoreAllMocks());

  test('a run keeps its frame and its remainder through a change of rate, and restarts after a stop', () => {
    const run = renderHook(({ fps, on }: { fps: number; on: boolean }) => useRunFrame(8, fps, on), {
      initialProps: { fps: 24, on: true },
    });
    frameAt(1000);
    frameAt(1130);
    // The first frame only sets the start. 130 ms at 24 frames a second is 3.12 frames, so frame 3
    // with 0.12 left over.
    expect(run.result.current.get()).toBe(3);
    run.rerender({ fps: 10, on: true });
    frameAt(1626);
    // 496 ms at 10 frames a second adds 4.96 to the 3.12, which makes 8.08 and wraps to frame 0 of
    // 8. Without the remainder it would be 7.96, still frame 7.
    expect(run.result.current.get()).toBe(0);
    // Moves on to frame 1, so that the 0 after the stop proves a restart.
    frameAt(1726);
    run.rerender({ fps: 10, on: false });
    expect(waiting.size).toBe(0);
    run.rerender({ fps: 10, on: true });
    expect(run.result.current.get()).toBe(0);
  });

  test('an action plays once, holds its frame, and starts anew each time', () => {
    const played = renderHook(
      (action: string | null) =>
        useActionSequence(action, 6, actionFpsFor(action, 6, 0.6), heldActionFrame('nova', action)),
      { initialProps: null },
    );
    const after = (action: string | null, ms: number) => {
      played.rerender(action);
      // Two frames for each action: the first gives the start time, the second comes `ms` later.
      frameAt(0);
      frameAt(ms);
      return played.result.current;
    };
    // The slide ends on its held frame 3, the fall on the last of six, 5. The second slide is read
    // at 0 ms and must show 0, not the 3 held before.
    expect([after('jump', 250), after('slide', 900), after(null, 900), after('slide', 0), after('fall', 900)]).toEqual([
      2, 3, 0, 0, 5,
    ]);
    // An action that has reached its end asks for no more frames.
    expect(waiting.size).toBe(0);
  });
});
