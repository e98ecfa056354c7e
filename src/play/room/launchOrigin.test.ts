import { exitGameToOrigin, setLaunchOrigin } from './launchOrigin';

const mockNavigate = jest.fn();
jest.mock('@/platform/launchAddress', () => ({ launchAddress: () => null }));
jest.mock('expo-router', () => ({ router: { navigate: (target: string) => mockNavigate(target) } }));

test.each([
  ['/user/games/info?tab=rules', 'sudoku', '/user/games/info?tab=rules&slug=sudoku'],
  ['/user/games/info', 'sudoku', '/user/games/info?slug=sudoku'],
  ['/user/games/info?slug=&tab=rules', 'sudoku', '/user/games/info?tab=rules&slug=sudoku'],
  ['/user/games/info?slug=2048', 'sudoku', '/user/games/info?slug=2048'],
  ['/user/tournaments/group/7', 'sudoku', '/user/tournaments/group/7'],
])('exiting a game launched from %s returns there, and a second exit goes to Home', (path, slug, target) => {
  setLaunchOrigin(path, slug);
  setLaunchOrigin('/play?slug=sudoku', '');
  exitGameToOrigin();
  exitGameToOrigin();
  expect(mockNavigate.mock.calls.splice(0)).toEqual([[target], ['/user/home']]);
});
