/*
 * Checks what a lobby offers of the player's newest attempt, given the service's snapshot and the
 * run kept on the phone. The first table stores no run, so the snapshot decides alone; the second
 * puts one into gameSync before asking. Both use group 'g' and one fixed time, from which
 * deadlines are counted in seconds.
 */
import { gameSync } from '@/play/attempt/gameSync';
import { snapshotWith } from '@/tournaments/lobby/testSnapshot';

import { lobbyAttemptCta } from './lobbyAttemptCta';

const NOW = Date.parse('2026-03-12T12:00:00Z');
const at = (seconds: number) => NOW + seconds * 1000;
const until = (seconds: number, play_state = 'in_play') => ({
  play_state,
  deadline_at: new Date(at(seconds)).toISOString(),
});
/**
 * The default count of 1 matches the number of the stored run; 0 is a count that leaves that run
 * out.
 */
const member = (status: string, attempts_used = 1) => ({ status, attempts_used });
const run = { groupId: 'g', attemptId: 'a', startedMs: 0, version: 0, snapshot: null, score: 0, boardSeed: 7 };

// lobbyAttemptCta looks the run up by group id, so one left behind would leak into the next case.
afterEach(() => gameSync.dropMirror('g', 'a'));

// Without a readable deadline the attempt stays open endlessly. With 6 seconds left it is still
// offered, with 5 it is 'saving', and so is a submitted one despite its 300.
test.each([
  ['JOINED', until(60), null],
  ['playing', null, Infinity],
  ['PLAYING', { play_state: 'in_play', deadline_at: 'soon' }, Infinity],
  ['PLAYING', until(6), at(6)],
  ['PLAYING', until(5), 'saving'],
  ['PLAYING', until(300, 'submitted'), 'saving'],
])('by the service alone, a member who is %s with the attempt %j has %s', (status, your_attempt, expected) => {
  const prompt = lobbyAttemptCta('g', snapshotWith({ your_membership: member(status), your_attempt }), false, NOW);
  // `typeof null` is 'object' too, so a missing prompt comes out as null, while 'saving' passes
  // through as it is.
  expect(typeof prompt === 'object' ? (prompt?.untilMs ?? null) : prompt).toBe(expected);
});

/** The phone has kept a run of attempt 1 that goes on for 30 seconds. */
test.each([
  ['nothing has loaded', undefined, false, 30],
  ['the service leaves out until when it goes on', { your_membership: member('PLAYING') }, false, 30],
  ['help has paused it since', { your_membership: member('PLAYING'), your_attempt: until(2) }, true, 30],
  ['it has begun since', { your_membership: member('JOINED', 0) }, true, 30],
  ['another device has paused it', { your_membership: member('PLAYING'), your_attempt: until(50) }, false, 50],
  ['another device has ended it', { your_membership: member('JOINED') }, false, null],
  ['the service, which gives no count, has ended it', { your_membership: member('JOINED', 0) }, false, null],
  ['the next one was about to start', { your_membership: member('JOINED') }, true, null],
])('a run on this phone, when %s', async (_, changes, isOld, seconds) => {
  await gameSync.putMirror({ ...run, attemptNumber: 1, deadlineMs: at(30) });
  const prompt = lobbyAttemptCta('g', changes && snapshotWith(changes), isOld, NOW);
  // 30 means that the phone's deadline won, 50 the service's; null expects no prompt.
  expect(prompt).toEqual(seconds && { number: 1, untilMs: at(seconds) });
});
