/*
 * Replays the orders in which the list, live messages and read marks can overtake each other, and
 * checks the count and the preview that result. Each case is a row of steps, run over two states:
 * `held` is what is known now, `asked` is what was known when the list was requested. The builders
 * below wrap `answered`, `arrived` and `read` as such steps.
 */
import type { Conversation } from './chatTypes';
import { answered, arrived, isUnsure, NOTHING_HEARD, read, type Unread, unreadOf, withNews } from './unread';

/** Times and ids are those of messages 1 to 9, which others wrote. */
const record = (count: number, until: number, readId?: number): Conversation => ({
  id: 'c',
  type: 'group',
  my_unread_count: count,
  last_message: { message: `${until}`, created: `${until}` },
  last_message_at: `${until}`,
  participants: readId === undefined ? null : [{ user_id: 'ada', last_read_message_id: `${readId}` }],
});

/**
 * A marker and not a step, because a step can only return a new `held`, while this one moves
 * `asked`.
 */
const asks = 'asks';
type Step = (held: Unread, asked: Unread) => Unread;
const list: (...of: Parameters<typeof record>) => Step =
  (...of) =>
  (held, asked) =>
    answered(held, asked, record(...of), 'ada');
/**
 * The record as it comes live, with no request before it. Spreading `held` keeps the same
 * `counted` object, which `answered` compares by identity, and the blank mark leaves the record's
 * own read mark to decide.
 */
const sent: typeof list =
  (...of) =>
  (held) =>
    answered(held, { ...held, read: NOTHING_HEARD.read }, record(...of), 'ada');
const hears =
  (n: number, isMine = false): Step =>
  (held) =>
    arrived(held, { preview: { message: `${n}`, created: `${n}` }, isMine });
const reads =
  (n: number): Step =>
  (held) =>
    read(held, { id: `${n}`, created: `${n}` });

// The columns are name, steps, expected count and expected preview. In the first case the list
// counts 2 up to message 4, message 5 adds one and the player's own 6 adds none, which gives 3
// with preview '6'.
it.each<[string, readonly (Step | typeof asks)[], number | 'unsure', string]>([
  ['messages come live after the list', [asks, list(2, 4), hears(5), hears(6, true)], 3, '6'],
  ['a message comes live before the first list', [asks, hears(5), list(2, 4)], 3, '5'],
  ['the list overtakes the live message that it holds', [asks, list(3, 5), hears(5)], 3, '5'],
  ['a message was deleted while the phone was away', [hears(5), asks, list(2, 4)], 2, '4'],
  ['the chat is read', [asks, list(2, 4), hears(5), reads(5)], 0, '5'],
  ['a message comes while the read mark is on its way', [asks, list(2, 4), hears(5), reads(4)], 1, '5'],
  ['the news of a message comes after it was read', [reads(5), hears(5)], 0, '5'],
  ['an older mark is accepted after a newer one', [hears(4), hears(5), reads(5), reads(4)], 0, '5'],
  ['an older list comes after the read mark', [asks, reads(5), list(3, 5, 2)], 0, '5'],
  ['the list knows the read mark, and later messages', [asks, reads(5), list(2, 7, 5)], 2, '7'],
  ['the list knows later messages but not the read mark', [asks, reads(5), list(5, 7, 2)], 'unsure', '7'],
  ['the record comes live during the load of the list', [hears(5), asks, sent(1, 4), list(2, 5)], 1, '4'],
  [
    'the list knows a read mark that the record which came live meanwhile lacks',
    [reads(5), asks, sent(4, 7, 2), list(2, 7, 5)],
    2,
    '7',
  ],
  ['the record comes live after the read mark that it lacks', [reads(5), sent(4, 5, 1)], 0, '5'],
])('%s', (_, steps, count, preview) => {
  let asked = NOTHING_HEARD;
  let held = NOTHING_HEARD;
  for (const step of steps) {
    // Steps return new objects and leave the old ones unchanged, so keeping the reference is
    // enough for a snapshot.
    if (step === asks) asked = held;
    else held = step(held, asked);
  }
  expect(isUnsure(held) ? 'unsure' : unreadOf(held)).toBe(count);
  // The record passed in says 9 throughout, a value that no case expects, so a preview taken from
  // it instead of `held` would show.
  expect(withNews(record(9, 9), held).last_message?.message).toBe(preview);
});
