/*
 * Plays short scripts of touches and keys against the real jump and duck rules and compares the
 * actions that reach the run, joined into one string. Each case starts from a fresh state that
 * `play` replaces, and no tick runs in between, so a runner who has jumped stays in the air.
 */
import { createInitialState, type JungleDashState } from './engine';
import { createJungleInput } from './jungleInput';

// Jest hoists these calls above the imports, so the input code gets the stubs and needs no device.
jest.mock('@/platform/haptics', () => ({ haptic: jest.fn() }));
jest.mock('@/play/sound/SoundService', () => ({ SoundService: { play: jest.fn() } }));

type Input = ReturnType<typeof createJungleInput> & {
  drag: ReturnType<ReturnType<typeof createJungleInput>['startDrag']>;
};

// oxfmt-ignore
test.each<[string, (input: Input, openHelp: () => void) => unknown, string]>([
  ['one drag is one swipe, until the finger lifts', ({ drag }) => [drag.move(0, -21), drag.move(0, -30), drag.move(0, 60), drag.end()], 'jump'],
  ['a swipe down ducks until the finger lifts', ({ drag }) => [drag.move(0, 30), drag.move(0, -60), drag.end()], 'duck 1, duck 0'],
  ['one thumb holds the duck while the other swipes up', ({ drag, startDrag }) => [drag.move(0, 30), startDrag().move(0, -30), drag.end()], 'duck 1, jump'],
  ['a tap in the air is not logged', ({ leap }) => [leap(), leap()], 'jump'],
  ['a long press that lost the race leaves the swipe’s duck alone', ({ drag, longPress }) => [drag.move(0, 30), longPress.letGo()], 'duck 1'],
  ['a finger does not end the duck of a key', ({ key, longPress }) => [key.press(), longPress.press(), longPress.letGo()], 'duck 1'],
  ['a duck that a jump has ended is not released again', ({ key, leap }) => [key.press(), leap(), key.letGo()], 'duck 1, jump'],
  ['under a help card only the release passes', ({ key, leap }, openHelp) => [key.press(), openHelp(), leap(), key.letGo(), key.press()], 'duck 1, duck 0'],
])('%s', (_, touch, expected) => {
  const log: string[] = [];
  let state = createInitialState(0, 1);
  let isOpen = true;
  const play = (next: JungleDashState, ...action: unknown[]) => {
    state = next;
    log.push(action.join(' '));
  };
  // `release` shares the log with `play`, so a case shows that a release still arrives after
  // `isOpen` has turned false.
  const input = createJungleInput({ canPlay: () => isOpen, live: () => state, play, release: play });
  touch({ ...input, drag: input.startDrag() }, () => (isOpen = false));
  expect(log.join(', ')).toBe(expected);
});
