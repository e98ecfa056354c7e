/*
 * Checks the text helpers of messages with tables of inputs and exact results: styles, links,
 * mentions and time labels. The styled runs and links are first written out as short strings, so
 * that a whole result fits in one table row. One test compares running times instead, to keep the
 * readers linear in the length of a text.
 */
import { inviteCodesInText } from '@/core/links/appLinks';

import { chatFormat } from './chatFormat';
import {
  findActiveMentionQuery,
  insertMention,
  pruneInvalidEntities,
  renderMessageSegments,
  shiftEntitiesAfterEdit,
} from './mentions';
import { splitLinks } from './splitLinks';
import { formatDayLabel, formatRelativeShort } from './timeLabels';

// In the results "|" parts the runs, and b, i or s before a colon names their styles. In "*a _b*
// c_" the bold run ends before the second "_", so both underscores stay plain text.
it.each([
  ['(*bold*) ~no~', '(|b:bold|) |s:no'],
  ['**bold** *bold*text', '**bold** *bold*text'],
  ['2*3*4 snake_case_name é*a*', '2*3*4 snake_case_name é*a*'],
  ['*_both_*', 'bi:both'],
  ['*a _b* c_', 'b:a _b| c_'],
  ['_a_b_', 'i:a_b'],
  ['*a\nb*', '*a\nb*'],
  ['https://x.io/_a_/~b~/c', 'https://x.io/_a_/~b~/c'],
  ['_see www.x.io/a_/b', '_see www.x.io/a_/b'],
  ['*https://x.io/_a_/b*.', 'b:https://x.io/_a_/b|.'],
])('formats %j', (text, expected) => {
  const runs = chatFormat(text).map((run) => {
    const flags = (run.bold ? 'b' : '') + (run.italic ? 'i' : '') + (run.strike ? 's' : '');
    return flags ? `${flags}:${run.text}` : run.text;
  });
  expect(runs.join('|')).toBe(expected);
});

// A link is shown as its address in "<>". Closing punctuation goes back to the text, and a link
// that runs straight into "<" is none at all.
it.each([
  ['See https://x.io/a.b?c=1.', ['See ', '<https://x.io/a.b?c=1>', '.']],
  ['(WWW.x.io) or http://y.io', ['(', '<https://WWW.x.io>', ') or ', '<http://y.io>']],
  ['https://x.io<b> javascript:go()', ['https://x.io<b> javascript:go()']],
])('finds the links of %j', (text, expected) => {
  expect(splitLinks(text).map((part) => (part.kind === 'link' ? `<${part.href}>` : part.value))).toEqual(expected);
});

it.each([
  ['links', splitLinks, (length: number) => `${'www.'.repeat(length / 12)}${'!'.repeat(length / 1.5)}<`],
  ['formats', chatFormat, (length: number) => `${'*a '.repeat(length / 6)}www.a${'*_'.repeat(length / 4)}b`],
  ['invite codes', inviteCodesInText, (length: number) => `http://x${'.'.repeat(length)}x`],
])('finds the %s of a long text as fast as those of ten short ones, whatever it is made of', (_, read, textOf) => {
  const fastest = (texts: readonly string[]) => {
    const times = Array.from({ length: 10 }, () => {
      const began = performance.now();
      for (const text of texts) read(text);
      return performance.now() - began;
    });
    // The fastest of ten rounds counts, which leaves out chance pauses such as garbage collection.
    return Math.min(...times);
  };
  const ofShort = fastest(Array.from({ length: 10 }, () => textOf(600)));
  // Both sides read about 6000 characters. Linear work gives a ratio near 1 and quadratic work one
  // near 10, so 5 tells them apart.
  expect(fastest([textOf(6000)]) / ofShort).toBeLessThan(5);
});

describe('mentions', () => {
  const bob = { user_id: 'b', username: 'bob', start: 3, end: 7 };

  it.each([
    ['@', ''],
    ['😀 @ama.o', 'ama.o'],
    ['mail@bo', undefined],
    ['@bo b', undefined],
    ['hi @bob', undefined],
  ])('reads the query at the end of %j', (text, prefix) => {
    const pending = pruneInvalidEntities(text, [bob]);
    expect(findActiveMentionQuery(text, text.length, pending)?.prefix).toBe(prefix);
  });

  // "😀 " adds three code units, so 3 becomes 6. In the last row two stars come at once: taken as
  // one edit at 3, they move the mention to 5–9, which reads "bob*", and it is dropped.
  it.each([
    ['😀 hi @bob', [6]],
    ['hi @bob!', [3]],
    ['hi @bb', []],
    ['hi *@bob*', []],
  ])('follows "hi @bob" to %j', (text, starts) => {
    const kept = pruneInvalidEntities(text, shiftEntitiesAfterEdit('hi @bob', text, [bob]));
    expect(kept.map(({ start }) => start)).toEqual(starts);
  });

  it('completes one in front of another, and shows both; an overlapping span is skipped', () => {
    const done = insertMention(
      '@j @bob',
      [bob],
      { atIndex: 0, endIndex: 2, prefix: 'j' },
      { user_id: 'j', username: 'john' },
    );
    expect(done.cursor).toBe(6);
    const segments = renderMessageSegments(done.text, [...done.entities, { user_id: 'x', start: 2, end: 9 }]);
    expect(segments.map(({ value, user_id }) => [value, user_id])).toEqual([
      ['@john', 'j'],
      ['  ', undefined],
      ['@bob', 'b'],
    ]);
  });
});

// The patterns check only letters and digits, as the wording depends on the locale. Six days back
// still gives a weekday, seven days a date.
it.each([
  [new Date(2025, 2, 13, 9), 'Today', 'now'],
  [new Date(2025, 2, 11, 23, 30), 'Yesterday', '50m'],
  [new Date(2025, 2, 11, 9), 'Yesterday', 'Yesterday'],
  [new Date(2025, 2, 6, 9), expect.stringMatching(/^\p{L}+$/u), expect.stringMatching(/^\D+$/)],
  [new Date(2025, 2, 5, 9), expect.stringMatching(/^\D*5\D*$/), expect.stringMatching(/^\D*5\D*$/)],
  [new Date(2023, 2, 5), expect.stringContaining('2023'), expect.stringContaining('23')],
  ['soon', '', ''],
])('labels %s by calendar days, twenty minutes after midnight', (value, day, age) => {
  const now = new Date(2025, 2, 12, 0, 20).getTime();
  expect([formatDayLabel(value, now), formatRelativeShort(value, now)]).toEqual([day, age]);
});
