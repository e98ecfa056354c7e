/*
 * Runs form values through `validateJoiPost` with the schemas of `AuthUtil` and compares what
 * comes back. Values that pass give undefined; values that fail give an object with one message
 * for each failing field. The tables list values on both sides of a limit, so a loosened or
 * tightened rule shows up as a failing row.
 */
import AuthUtil from './AuthUtil';
import { validateJoiPost } from './validateJoiPost';

const details = {
  first_name: 'Ada',
  last_name: 'Obi',
  phone: '+2348030000001',
  email: 'ada@brevanto.test',
  date_of_birth: '1995-04-12',
};

test('an empty form reports every field at once', () => {
  // Empty strings and absent keys differ: these five empty strings give five messages, while the
  // empty object below gives undefined.
  const nothing = { first_name: '', last_name: '', phone: '', email: '', date_of_birth: '' };
  expect(validateJoiPost(AuthUtil.createAccountEmailFormSchema, nothing)).toEqual({
    first_name: "'First Name' cannot be empty",
    last_name: "'Last Name' cannot be empty",
    phone: "'phone' cannot be empty",
    email: "'Email Address' cannot be empty",
    date_of_birth: 'Please enter your date of birth',
  });
  expect(validateJoiPost(AuthUtil.createAccountEmailFormSchema, {})).toBeUndefined();
});

// The rows sit at the edges. A phone of a plus and 10 or 15 digits passes, 9 or 16 digits fail;
// 2001-02-29 fails because 2001 is no leap year.
test.each([
  ['first_name', ['Al', 'Anne-Marie', 'D’Arcy', 'Ada ', 'Adébáyọ̀', 'Ọlá'], ['A', '7up', 'Ada!', 4]],
  ['phone', ['+2348030000', '+234803000000012'], ['+234803000', '2348030000001', '+2348030000000123']],
  ['email', ['a.b+c@mail.example.ng', "o'neil@x-y.museum"], ['ada', 'ada@host', 'ada@x..com', 'a b@x.com', '.a@x.com']],
  ['date_of_birth', ['1990-02-28'], ['   ', '2001-02-29', '2999-01-01']],
])('%s takes %j and refuses %j', (field, good, bad) => {
  const failureOf = (value: unknown) =>
    validateJoiPost(AuthUtil.createAccountEmailFormSchema, { ...details, [field]: value });
  expect(good.map(failureOf)).toEqual(good.map(() => undefined));
  // Comparing the keys proves that the spoiled field is reported and that the valid `details`
  // around it are not.
  expect(bad.map((value) => Object.keys(failureOf(value) ?? {}))).toEqual(bad.map(() => [field]));
});

// The trailing space counts, so 'green mango ' and 'green mango' do not match. When both are
// empty, only `password` is reported.
test.each([
  ['green mango ', 'green mango ', undefined],
  ['green mango ', 'green mango', { passwordConfirmation: 'Passwords do not match' }],
  ['green mango ', '', { passwordConfirmation: "'Confirm Password' cannot be empty" }],
  ['', '', { password: "'Password' cannot be empty" }],
  ['short', 'short', { password: 'Password must be at least 8 characters' }],
])('new password %p confirmed by %p', (password, passwordConfirmation, failures) => {
  expect(validateJoiPost(AuthUtil.resetPasswordPasswordInputSchema, { password, passwordConfirmation })).toEqual(
    failures,
  );
});

test('a code is six digits', () => {
  const failureOf = (otp: string) => validateJoiPost(AuthUtil.resetPasswordOTPInputSchema, { otp })?.otp;
  expect(failureOf('000000')).toBeUndefined();
  expect(failureOf('')).toBe("'OTP' cannot be empty");
  expect(['12345', '12345a', '1234567'].map(failureOf)).toEqual(Array(3).fill("'OTP' must be a 6-digit number."));
});

test('an error inside a nested record is reported under the outer field', () => {
  const token = {
    user: { id: 'a1', email: 'ada', unique_hash: 'x' },
    loginProvider: 'email',
    devicePlatform: 'android',
    deviceId: '12345',
  };
  // The key is `user`, not `email`, although the message names the inner field.
  expect(validateJoiPost(AuthUtil.generateTokenSchema, token)).toEqual({
    user: "'Email' must be a valid email address",
  });
});
