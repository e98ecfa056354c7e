/*
 * Runs the profile calls through the real HTTP client with its adapter swapped for one that
 * returns whatever `answer` holds. Status is 200 throughout, so refusals are recognised by the
 * body alone. The tests set `answer` before a call and check the error wording or the record as
 * parsed.
 */
import { httpClient } from '@/core/api/httpClient';

import { getMe, submitDateOfBirth, updateMe } from './profileApi';

/**
 * Kept so that the shared client gets its own adapter back after the tests.
 */
const { adapter } = httpClient.defaults;
let answer: unknown;

beforeAll(() => {
  httpClient.defaults.adapter = async (config) => ({
    data: answer,
    status: 200,
    statusText: 'OK',
    headers: {},
    config,
  });
});
afterAll(() => {
  httpClient.defaults.adapter = adapter;
});

test('a refused change names its field; a record that does not come has one sentence', async () => {
  answer = { success: false, errors: { message: 'That name is taken.', field: 'username' } };
  await expect(updateMe('token', { username: 'ada' })).rejects.toMatchObject({
    message: 'That name is taken.',
    field: 'username',
  });
  // The refusal above is still the answer, yet its message about the name is not shown: loading
  // uses fixed wording.
  await expect(getMe('token')).rejects.toMatchObject({ message: "Couldn't load your profile." });
  // Success without any data still fails, as there is no record to read.
  answer = { success: true };
  await expect(submitDateOfBirth('token', '1995-04-12')).rejects.toMatchObject({
    message: "Couldn't save your date of birth.",
  });
  answer = { success: true, data: { date_of_birth: '1995-04-12' } };
  await expect(submitDateOfBirth('token', '1995-04-12')).resolves.toMatchObject({
    data: { date_of_birth: '1995-04-12' },
  });
});

test('a malformed field of the record reads as absent, and a malformed id fails it', async () => {
  // `avatar` is an object and `country_code` a number here, so both are dropped while the valid
  // fields survive.
  answer = { success: true, data: { id: 'ada', avatar: { url: 'a.png' }, country_code: 234, team_handle: 'Ada' } };
  expect((await getMe('token')).data).toEqual({ id: 'ada', team_handle: 'Ada' });

  jest.spyOn(console, 'warn').mockImplementation();
  answer = { success: true, data: { id: 7 } };
  await expect(getMe('token')).rejects.toMatchObject({ message: "Couldn't load your profile." });
});

test.each([
  [{ legal_name_locked: null }, { legal_name_locked: false }],
  [{ legal_name_locked: '2026-01-05T10:00:00Z' }, { legal_name_locked: true }],
  [{ legal_name_confirmed: 1 }, { legal_name_confirmed: true }],
  [{}, {}],
])('the legal-name marks of %j read as %j', async (sent, read) => {
  // `toStrictEqual` also rejects a key holding undefined, so the empty row proves that marks not
  // sent stay absent.
  answer = { success: true, data: { id: 'ada', ...sent } };
  expect((await getMe('token')).data).toStrictEqual({ id: 'ada', ...read });
});
