import { fireEvent, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { FlatList } from 'react-native';

import { freezeNow, rememberPhoneLag } from '@/core/device/now';
import { deferred } from '@/core/testing/deferred';
import { noAnswer } from '@/core/testing/fakeService';
import { DoubleTapShield } from '@/kit/messages/DoubleTapShield';
import { renderScreen } from '@/kit/testing/renderScreen';
import { gameSync } from '@/play/attempt/gameSync';
import { kickScoreSync } from '@/play/attempt/scoreSync';
import { type Entered, enterOnce } from '@/tournaments/join/enterOnce';

import { GroupLobbyScreen } from './GroupLobbyScreen';
import { member, snapshotWith } from './testSnapshot';

jest.mock('@/play/attempt/scoreSync', () => ({ kickScoreSync: jest.fn() }));
jest.mock('@/play/art/artReadiness', () => ({ prefetchGameArt: jest.fn() }));

const GROUP = 'GET /v1/groups/g';
const START = 'POST /v1/groups/g/start';

async function open(changes?: Parameters<typeof snapshotWith>[0], overlay?: ReactElement) {
  const app = await renderScreen(<GroupLobbyScreen />, {
    routes: { [GROUP]: snapshotWith(changes) },
    params: { groupId: 'g' },
    overlay,
  });
  return {
    ...app,
    loads: () => app.service.sent(GROUP).length,
    event: (name: string, payload = {}) => app.receive(`group:${name}`, { group_id: 'g', ...payload }),
  };
}

const scores = () => screen.getAllByText(/^\d{3}$/).map((text) => text.props.children);
const inSeconds = (seconds: number) => new Date(Date.now() + seconds * 1000).toISOString();

afterEach(() => freezeNow(null));

test('a burst of events costs one load at once and one three seconds later, also after the clock is set back', async () => {
  const app = await open();
  await app.event('member-joined');
  await app.pass(1000);
  for (const name of ['member-left', 'state-changed', 'settled']) await app.event(name);
  await app.pass(1999);
  expect(app.loads()).toBe(2);
  await app.pass(1);
  expect(app.loads()).toBe(3);

  jest.setSystemTime(Date.now() - 3_600_000);
  await app.event('member-joined');
  await app.pass(3000);
  expect(app.loads()).toBe(4);
});

test('it polls slowly with the socket, faster without, and not at all when covered or settled', async () => {
  const app = await open();
  await app.pass(15_000);
  expect(app.loads()).toBe(2);
  await app.receive('disconnect');
  await app.pass(8000);
  expect(app.loads()).toBe(3);

  await app.blur();
  await app.event('state-changed');
  await app.pass(60_000);
  expect(app.loads()).toBe(3);
  app.service.routes[GROUP] = snapshotWith({ group: { status: 'SETTLED' } });
  await app.focus();
  expect(app.loads()).toBe(4);
  await app.pass(60_000);
  expect(app.loads()).toBe(4);
});

test('a live score only ever raises a row, and only an answer asked for after it replaces it', async () => {
  const app = await open();
  const score = (best_score: unknown, more = {}) =>
    app.event('leaderboard-updated', { user_id: 'tunde', best_score, ...more });
  await score('900');
  await score(100);
  await score(900, { group_id: 'other' });
  expect([scores(), app.loads()]).toEqual([['300', '200'], 1]);

  const older = deferred<object>();
  app.service.routes[GROUP] = () => older.promise;
  await app.event('member-joined');
  await score(900);
  await app.after(() => older.resolve(snapshotWith({ members: [member('ada', 400), member('tunde', 200)] })));
  expect([scores(), app.loads()]).toEqual([['900', '400'], 2]);

  app.service.routes[GROUP] = snapshotWith();
  await app.pass(15_000);
  expect(scores()).toEqual(['300', '200']);
});

test("on a phone whose clock is ahead, an attempt turns to saving before the service's deadline until its score is in", async () => {
  jest.useFakeTimers();
  rememberPhoneLag(-600_000);
  const app = await open({
    your_membership: { status: 'PLAYING', attempts_used: 1 },
    your_attempt: { play_state: 'in_play', deadline_at: inSeconds(-600 + 10) },
  });
  await app.pass(3000);
  expect(screen.getByRole('button', { name: 'Resume your attempt' })).toBeTruthy();
  await app.pass(5000);
  expect(screen.getByRole('progressbar', { name: 'Saving your score' })).toBeTruthy();

  app.service.routes[GROUP] = snapshotWith({ your_membership: { attempts_used: 1 } });
  await app.pass(4000);
  expect(screen.getByRole('button', { name: 'Play now (1 attempt)' })).toBeTruthy();
  expect(kickScoreSync).toHaveBeenCalledTimes(2);
});

test.each([
  ['that attempt is being saved', { attempts_used: 0 }, 'progressbar', 'Saving your score'],
  ['the next attempt is offered', { attempts_used: 1 }, 'button', 'Play now (1 attempt)'],
  ['the next attempt is resumed', { attempts_used: 2, status: 'PLAYING' }, 'button', 'Resume your attempt'],
])('while the score of attempt 1 waits on this phone, %s', async (_, your_membership, role, name) => {
  await gameSync.enqueueSubmit({ groupId: 'g', attemptId: 'a', attemptNumber: 1, score: 300 });
  await open({ your_membership });
  expect(screen.getByRole(role, { name })).toBeTruthy();
  for (const { id } of await gameSync.peekQueue()) await gameSync.removeFromQueue(id);
});

test("a lobby that can't load doesn't ask again by itself, but goes on sending a score that waits", async () => {
  await gameSync.enqueueSubmit({ groupId: 'g', attemptId: 'a', attemptNumber: 1, score: 300 });
  const routes = { [GROUP]: () => Promise.reject(noAnswer()) };
  const app = await renderScreen(<GroupLobbyScreen />, { routes, params: { groupId: 'g' } });
  jest.mocked(kickScoreSync).mockClear();
  await app.pass(20_000);
  expect([app.service.sent(GROUP).length, jest.mocked(kickScoreSync).mock.calls.length]).toEqual([1, 5]);
  for (const { id } of await gameSync.peekQueue()) await gameSync.removeFromQueue(id);
});

test('two taps send one start, and its lost answer stops being an error once the group is seen to have started', async () => {
  const app = await open({ group: { status: 'FILLING', host_user_id: 'ada' } });
  app.service.routes[START] = () => Promise.reject(noAnswer());
  const button = screen.getByRole('button', { name: 'Start now (2 players)' });
  await app.after(() => [fireEvent.press(button), fireEvent.press(button)]);
  expect(app.service.sent(START)).toHaveLength(1);
  expect(screen.getByText(/couldn't confirm that/)).toBeTruthy();

  app.service.routes[GROUP] = snapshotWith({ group: { competition_ends_at: '2031-01-01T00:00:00Z' } });
  await app.event('state-changed');
  expect(screen.queryByText(/couldn't confirm that/)).toBeNull();
  await app.after(() => fireEvent.press(screen.getByRole('button', { name: 'Play now (2 attempts)' })));
  expect(decodeURIComponent(app.location())).toBe(
    '/play?slug=sudoku&groupId=g&competitionEndsAt=2031-01-01T00:00:00Z&attemptsTotal=2&attemptNumber=1',
  );
});

test.each([
  ['Play now (1 attempt)', {}, 2],
  ['Resume your attempt', { status: 'PLAYING' }, 1],
])('"%s" leads to the attempt that it means', async (name, membership, attempt) => {
  const app = await open({ your_membership: { attempts_used: 1, ...membership } });
  await app.after(() => fireEvent.press(screen.getByRole('button', { name })));
  expect(app.location()).toMatch(new RegExp(`^/play\\?slug=sudoku&groupId=g&.*attemptNumber=${attempt}$`));
});

test('back from a game that has ended, the button waits for the next attempt', async () => {
  const app = await open();
  await app.after(() => fireEvent.press(screen.getByRole('button', { name: 'Play now (2 attempts)' })));
  const answer = deferred<object>();
  app.service.routes[GROUP] = () => answer.promise;
  await app.focus();
  expect(screen.getByRole('button', { name: 'Play now (2 attempts)' })).toBeBusy();
  await app.after(() => answer.resolve(snapshotWith({ your_membership: { attempts_used: 1 } })));
  expect(screen.getByRole('button', { name: 'Play now (1 attempt)' })).not.toBeBusy();
});

test('a run that was left with its help open soon shows its own clock, without the time of the whole pause', async () => {
  jest.useFakeTimers();
  const leaving = (seconds: number) => ({
    your_membership: { status: 'PLAYING', attempts_used: 1 },
    your_attempt: { play_state: 'in_play', deadline_at: inSeconds(seconds) },
  });
  const app = await open(leaving(100));
  await app.after(() => fireEvent.press(screen.getByRole('button', { name: 'Resume your attempt' })));
  app.service.routes[GROUP] = snapshotWith(leaving(160));
  await app.focus();
  app.service.routes[GROUP] = snapshotWith(leaving(90));
  await app.pass(3000);
  expect(screen.getByText(/^01:2\d$/)).toBeTruthy();
});

test('a press that was meant for one attempt starts no other: a shield takes it when the button changes', async () => {
  const app = await open({ your_membership: { status: 'PLAYING', attempts_used: 1 } }, <DoubleTapShield />);
  const becomes = async (button: string, your_membership: object) => {
    app.service.routes[GROUP] = snapshotWith({ your_membership });
    await app.pass(3000);
    await app.event('state-changed');
    expect(screen.getByRole('button', { name: button })).toBeTruthy();
    return screen.queryByTestId('double-tap-shield', { includeHiddenElements: true }) !== null;
  };
  expect(await becomes('Play now (1 attempt)', { attempts_used: 1 })).toBe(true);
  // The same attempt, begun on another device.
  expect(await becomes('Resume your attempt', { status: 'PLAYING', attempts_used: 2 })).toBe(false);
});

test('the end of filling and then the end of play each load the group', async () => {
  jest.useFakeTimers();
  const app = await open({ group: { status: 'FILLING', fill_deadline_at: inSeconds(3) } });
  app.service.routes[GROUP] = snapshotWith({ group: { competition_ends_at: inSeconds(9) } });
  expect(app.loads()).toBe(1);
  for (const loads of [2, 3]) {
    await app.pass(5000);
    await app.pass();
    expect(app.loads()).toBe(loads);
  }
});

test('an entry stays in doubt until its lobby could be read: the app may be killed right before', async () => {
  const app = await open();
  app.service.routes['GET /v1/me/groups'] = { groups: [{ group_id: 'g', joined_at: inSeconds(0) }] };
  const entered: Entered[] = [];
  const enter = () => app.after(async () => entered.push(await enterOnce('t/sudoku', 'token', async () => 'g')));
  await enter();
  await app.pass(800);
  await enter();
  await app.pass(300);
  await enter();
  expect(entered.map(({ isEarlier }) => isEarlier)).toEqual([false, true, false]);
});

test('a long board shows its first fifty rows and my own until all are asked for', async () => {
  const members = Array.from({ length: 60 }, (_, index) => member(index === 56 ? 'ada' : `p${index}`, 900 - index));
  const app = await open({ members });
  expect(scores().slice(49)).toEqual(['851', '844']);
  await app.after(() => fireEvent.press(screen.getByRole('button', { name: 'Show all 60 players' })));
  // Only the rows in view are drawn.
  expect(screen.UNSAFE_getByType(FlatList).props.data).toHaveLength(60);
});

test('without the terms, a game that lacked players is neither called free nor refunded', async () => {
  await open({ tournament: null, group: { status: 'SETTLED', settle_outcome: 'not_enough_players' } });
  expect(screen.getByText('Not enough players — this game needs 2 or more.')).toBeOnTheScreen();
});

test('without an id nothing is asked or subscribed to', async () => {
  const app = await renderScreen(<GroupLobbyScreen />, { params: { groupId: ' ' } });
  expect(screen.getByText('Missing group id')).toBeTruthy();
  expect([app.service.requests, app.connection.sent]).toEqual([[], []]);
});

test("a group whose status this version doesn't know still shows its standings, and offers nothing", async () => {
  await open({ group: { status: 'UNDER_REVIEW' } });
  expect(screen.getByText('Standings')).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: /Play now|Invite|Share/ })).toBeNull();
});
