/*
 * Feeds `parseClientError` one failure per row and compares the whole result, message and field
 * errors together. The rows cover plain objects, a thrown `Error` and `CustomError`, which differ
 * in one point: field errors blank the message of a plain object, while a `CustomError` keeps
 * both.
 */
import { CustomError, GENERAL_APP_ERROR, parseClientError } from './clientErrors';

/**
 * Has no final full stop, because the code in brackets comes before it.
 */
const offline = 'We could not reach Brevanto. Check your internet connection and try again';
const blocked =
  'Brevanto could not be reached from this network right now. Try again in a minute, or switch between Wi-Fi and mobile data';
const errors = { email: 'Taken' };

// A status other than 0 wins over a code, so 503 with "X" shows "code 503"; status 0 counts as
// none and lets "ERR_NETWORK" through. The server text shows a status but never a code.
test.each([
  ['nothing at all', undefined, GENERAL_APP_ERROR, {}],
  [
    'offline with a transport code',
    { reason: 'offline', status: 0, code: 'ERR_NETWORK' },
    `${offline} (ERR_NETWORK).`,
    {},
  ],
  ['offline without one', { reason: 'offline' }, `${offline}.`, {}],
  ['blocked', { reason: 'blocked', status: 503, code: 'X' }, `${blocked} (code 503).`, {}],
  ['a server failure', { reason: 'server', status: 500 }, `${GENERAL_APP_ERROR} (code 500)`, {}],
  ['a server failure without a status', { reason: 'server', status: 0, code: 'X' }, GENERAL_APP_ERROR, {}],
  ['field errors beside a message', { errors, message: 'No' }, '', errors],
  ['an error text beside a message', { error: 'Closed', message: 'No' }, 'Closed', {}],
  ['a thrown error', new Error('Broken'), 'Broken', {}],
  ['a message nobody can read', { message: { code: 7 } }, GENERAL_APP_ERROR, {}],
  ['our error with a text', new CustomError({ errors: 'Too late', message: 'No' }), 'Too late', {}],
  ['our error with both', new CustomError({ errors, message: 'No' }), 'No', errors],
  ['our error with a message', new CustomError({ message: 'No' }), 'No', {}],
])('%s', (_name, failure, message, shownErrors) => {
  expect(parseClientError(failure)).toEqual({ message, errors: shownErrors });
});
