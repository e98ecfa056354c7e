/*
 * Checks the text helpers by fixed examples, edge cases included. The table's results are computed
 * while the file loads, before a test runs, so a helper that throws there stops the whole file
 * instead of failing one row.
 */
import * as text from './textExtras';

test.each<[unknown, unknown]>([
  [text.substr('abcdef', 2), 'cdef'],
  [text.substr('abcdef', -2), 'ef'],
  [text.substr('abcdef', 2, -1), 'cde'],
  [text.substr('abcdef', 7), false],
  [text.str_split('abcde', 2), ['ab', 'cd', 'e']],
  [text.explode(',', 'a,b,c', 2), ['a', 'b']],
  [text.strToBoolean(' true'), true],
  [text.strToBoolean('True'), false],
  [text.stripos('Wallet', 'LET'), 3],
  [text.camelToUnderscore('userId'), 'user_id'],
  [text.underscoreToCamelcase('user_id'), 'userId'],
  [text.str_replace('a', '$&', 'banana'), 'b$&nana'],
  [text.preg_replace('/a/', 'o', 'banana'), 'bonono'],
  [text.preg_replace_callback('#[0-9]+#g', ([digits]) => `<${digits}>`, '1 and 22'), '<1> and <22>'],
  [text.preg_replace_callback('/x*/g', () => '', 'ends'), 'ends'],
  [text.parse_url('https://me:pw@host:81/a/b.png?x=1#top', 'PHP_URL_HOST'), 'host'],
  [text.parse_url('/a?x=1'), { path: '/a', query: 'x=1' }],
])('gives %p', (result, expected) => {
  expect(result).toEqual(expected);
});

// Of the two x the later wins, and y without an equals sign gets an empty text. `toMatchObject`
// leaves the other parts, such as the host, unchecked.
test('the parts of a URL, with its query taken apart', () => {
  expect(text.parse_url('https://host/a/b.png?x=1&x=2&y', undefined, 'strict')).toMatchObject({
    authority: 'host',
    directory: '/a/',
    file: 'b.png',
    queryKey: { x: '2', y: '' },
  });
});

// The pattern repeats the default alphabet, without I, O, 0 and 1, and the default lengths.
test('one code is a text, more are a list', () => {
  expect(text.generateRandomCodes(1)).toMatch(/^[A-HJ-NP-Z2-9]{10,16}$/);
  expect(text.generateRandomCodes(0)).toEqual([]);
});
