/*
 * Pins down the text helpers and the two id generators, mostly through tables of input and
 * expected output.
 */
import { generateObjectID, generateUniqueID } from './freshIds';
import { displayLabel, empty, humanize, objectIdToString, trim } from './textUtils';

// "Bank transfer" has a space and a lower-case letter, so it counts as readable and keeps its
// small t; codes are split and capitalized, with known acronyms in capitals.
test.each([
  ['BANK_TRANSFER', 'Bank Transfer'],
  ['ussd', 'USSD'],
  ['mobile-money', 'Mobile Money'],
  ['Bank transfer', 'Bank transfer'],
  ['2fa_code', '2FA Code'],
  ['  ', '—'],
  [null, '—'],
])('the label of %p is %p', (code, label) => {
  expect(displayLabel(code)).toBe(label);
});

test.each([
  [{ $oid: 'abc' }, 'abc'],
  [{ toString: () => 'f00' }, 'f00'],
  [{ id: 1 }, ''],
  [7, ''],
  [null, ''],
])('the id text of %p is %p', (id, text) => {
  expect(objectIdToString(id)).toBe(text);
});

test('empty is true only for missing values and for values without content', () => {
  for (const nothing of [undefined, null, false, 0, '', [], {}]) expect(empty(nothing)).toBe(true);
  // A Date and an Error have no enumerable keys either, but their prototype is not plain, so they
  // count as content.
  for (const something of [true, 1, ' ', [0], { a: undefined }, new Date(), new Error()]) {
    expect(empty(something)).toBe(false);
  }
});

test('the text helpers change strings and pass other values through', () => {
  expect(humanize(' BONUS__DEBIT ')).toBe('Bonus Debit');
  expect(humanize(3)).toBe(3);
  expect(trim(undefined)).toBe('');
});

test('fresh ids differ and keep their form', () => {
  expect(generateUniqueID()).toMatch(/^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/);
  expect(generateObjectID()).toMatch(/^[0-9a-f]{24}$/);
  expect(generateUniqueID()).not.toBe(generateUniqueID());
});
