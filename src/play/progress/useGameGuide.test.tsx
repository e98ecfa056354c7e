/*
 * Drives the guide hook through level and readiness changes with fake timers. The bands already
 * seen live in a module-level map that outlasts an unmount, so each test takes its own storage key
 * to stay independent of the others.
 */
import { act, renderHook } from '@testing-library/react-native';

import { useGameGuide } from './useGameGuide';

type Props = { level: number; ready: boolean; startOnly?: boolean };

function guide(storageKey: string, initialProps: Props) {
  return renderHook(
    (props: Props) =>
      useGameGuide({
        ...props,
        storageKey,
        // Two cards per level, titled by card and level, so a title such as `b0` shows both which
        // step is open and which level it was built for.
        guideForLevel: (level) => ['a', 'b'].map((card) => ({ icon: 'target', title: `${card}${level}`, body: '' })),
        // Levels 0 and 1 form band 0, levels 2 and 3 form band 1.
        bandForLevel: (level) => Math.floor(level / 2),
      }),
    { initialProps },
  );
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

test("a band's tour opens by itself once, when play is live; the help button always opens it", () => {
  const { result, rerender, unmount } = guide('bands', { level: 0, ready: false });
  const title = () => result.current.tour?.steps[result.current.tour.step]?.title;
  expect(title()).toBeUndefined();
  rerender({ level: 0, ready: true });
  expect(title()).toBe('a0');
  act(() => result.current.next());
  expect(title()).toBe('b0');
  // Going on from the last card closes the tour.
  act(() => result.current.next());
  rerender({ level: 1, ready: true });
  expect(title()).toBeUndefined();
  rerender({ level: 2, ready: true });
  // A level reached during play is held back for 2600 ms, so one millisecond earlier nothing may
  // show.
  pass(2599);
  expect(title()).toBeUndefined();
  pass(1);
  expect(title()).toBe('a2');
  act(() => result.current.close());
  act(() => result.current.open());
  expect(title()).toBe('a2');
  unmount();

  // A fresh mount at level 3 falls in band 1, which the first mount has already marked as seen.
  const again = guide('bands', { level: 3, ready: true });
  expect(again.result.current.tour).toBeNull();
});

test("a new level's tour waits for its celebration, and doesn't open once the run is over", () => {
  const { result, rerender } = guide('celebrated', { level: 0, ready: true });
  const close = () => act(() => result.current.close());
  close();
  rerender({ level: 2, ready: true });
  // Ending play cancels the pending celebration timer, so level 2 is never offered.
  rerender({ level: 2, ready: false });
  pass(5000);
  expect(result.current.tour).toBeNull();
  // The next attempt goes on at a higher level.
  rerender({ level: 4, ready: false });
  // When play opens again the current level counts at once, with no celebration to wait for.
  rerender({ level: 4, ready: true });
  expect(result.current.tour?.steps[0]?.title).toBe('a4');
});

test("a start-only tour doesn't open at later levels", () => {
  const { result, rerender } = guide('start', { level: 0, ready: true, startOnly: true });
  expect(result.current.tour).not.toBeNull();
  act(() => result.current.close());
  rerender({ level: 4, ready: true, startOnly: true });
  expect(result.current.tour).toBeNull();
});
