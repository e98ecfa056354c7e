/*
 * Checks the pure functions behind the profile form: how a stored record becomes form values,
 * which edits are refused, what is sent on a save and how the birth date is masked. The country
 * search is covered here too, as the form's phone relies on the same list.
 */
import { DEFAULT_DIAL, searchCountries } from '@/account/dialCountries';

import { changesOf, type Edits, maskedDateOfBirth, seedForm, validateProfile } from './profileForm';

const ADA = { first_name: 'Ada', last_name: 'Obi', username: 'ada', phone: '+2348012345678' };
const phone = (number: string): Edits => ({ phone: { number, country: DEFAULT_DIAL } });

// A dial code found in the number beats the stored country, as with 'gh' and 234…. A number
// starting with 0 matches none and stays whole. For +12425550123 the longest match, +1242, wins
// over +1 and leaves 5550123.
test.each([
  ['+234 801 234 5678', '', 'NG', '8012345678'],
  ['2348012345678', 'gh', 'NG', '8012345678'],
  ['233240000002', '', 'GH', '240000002'],
  ['08012345678', 'gh', 'GH', '08012345678'],
  ['08012345678', 'US', 'NG', '08012345678'],
  // Several countries share +1, and longer codes begin with it.
  ['+12025550123', 'US', 'US', '2025550123'],
  ['+12425550123', 'US', 'BS', '5550123'],
])('the stored phone %s of country %j starts as %s %s', (stored, country_code, code, number) => {
  expect(seedForm({ phone: stored, country_code }).phone).toMatchObject({ number, country: { code } });
});

test.each(['+234', '234', ' NIGERIA '])('a search for %j finds Nigeria', (typed) => {
  expect(searchCountries(typed)).toContain(DEFAULT_DIAL);
});

// One error is reported at a time: the fifth row also empties the last name, yet the middle name
// is named. An emptied username or phone passes.
test.each<[Edits, string | undefined]>([
  [{ username: 'ab' }, 'username'],
  [{ username: 'ada obi' }, 'username'],
  [{ username: '' }, undefined],
  [{ first_name: ' ' }, 'first_name'],
  [{ middle_name: 'x'.repeat(51), last_name: '' }, 'middle_name'],
  [phone('123'), 'phone'],
  [phone(''), undefined],
])('the edits %j fail on %s', (edits, field) => {
  expect(validateProfile(ADA, edits)?.field).toBe(field);
});

test('untouched fields never stop a save', () => {
  expect(
    validateProfile({ first_name: '', username: 'Brevanto_SixteenLettersXY' }, { last_name: 'Obi' }),
  ).toBeUndefined();
});

// The name is trimmed before it is sent. The phone is left out because +234 with 8012345678 equals
// the stored number, and an emptied phone is not sent either.
test('only what differs is sent, and no locked name', () => {
  const edits = { first_name: ' Adaeze ', last_name: 'Obi', avatar: 'a.jpg', ...phone('8012345678') };
  expect(changesOf(ADA, edits)).toEqual({ first_name: 'Adaeze', avatar: 'a.jpg' });
  expect(changesOf({ ...ADA, legal_name_locked: true }, { ...edits, ...phone('') })).toEqual({ avatar: 'a.jpg' });
});

// A date in another format cannot be split into parts, so all of it is replaced by dots.
test('the birth year stays hidden, also in a date that does not parse', () => {
  expect(['1995-04-02', '2/4/1995'].map((date) => maskedDateOfBirth(date, false))).toEqual(['2 April ••••', '••••']);
});
