import { exitGameToOrigin, setLaunchOrigin } from './launchOrigin';

const mockNavigate = jest.fn();
jest.mock('@/platform/launchAddress', () => ({ launchAddress: () => '/play?slug=2048&groupId=7' }));
jest.mock('expo-router', () => ({ router: { navigate: (target: string) => mockNavigate(target) } }));

test('a game that the page was opened with leads to its lobby', () => {
  exitGameToOrigin();
  expect(mockNavigate.mock.calls.splice(0)).toEqual([['/user/tournaments/group/7']]);
});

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
