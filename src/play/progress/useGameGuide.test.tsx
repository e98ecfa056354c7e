import { act, renderHook } from '@testing-library/react-native';

import { useGameGuide } from './useGameGuide';

type Props = { level: number; ready: boolean; startOnly?: boolean };

function guide(storageKey: string, initialProps: Props) {
  return renderHook(
    (props: Props) =>
      useGameGuide({
        ...props,
        storageKey,
        guideForLevel: (level) => ['a', 'b'].map((card) => ({ icon: 'target', title: `${card}${level}`, body: '' })),
        bandForLevel: (level) => Math.floor(level / 2),
      }),
    { initialProps },
  );
}

test("a band's tour opens by itself once, when play is live; the help button always opens it", () => {
  const { result, rerender, unmount } = guide('bands', { level: 0, ready: false });
  const title = () => result.current.tour?.steps[result.current.tour.step]?.title;
  expect(title()).toBeUndefined();
  rerender({ level: 0, ready: true });
  expect(title()).toBe('a0');
  act(() => result.current.next());
  expect(title()).toBe('b0');
  act(() => result.current.next());
  rerender({ level: 1, ready: true });
  expect(title()).toBeUndefined();
  rerender({ level: 2, ready: false });
  expect(title()).toBe('a2');
  act(() => result.current.close());
  act(() => result.current.open());
  expect(title()).toBe('a2');
  unmount();

  const again = guide('bands', { level: 3, ready: true });
  expect(again.result.current.tour).toBeNull();
});

test("a start-only tour doesn't open at later levels", () => {
  const { result, rerender } = guide('start', { level: 0, ready: true, startOnly: true });
  expect(result.current.tour).not.toBeNull();
  act(() => result.current.close());
  rerender({ level: 4, ready: true, startOnly: true });
  expect(result.current.tour).toBeNull();
});
