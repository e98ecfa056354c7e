/*
 * Runs the profile editor hook against a fake service and fake photo pickers, with the first
 * profile request held open by a deferred promise. Each test starts from openEditor, which has
 * already typed a new first name, and then decides when the profile, the save or the upload
 * finishes. The tests are therefore about the order of events: late answers, leaving after a save,
 * and saving during an upload.
 */
import { fakePickers, PRESIGN } from '@/account/testing/fakePickers';
import { deferred } from '@/core/testing/deferred';
import type { FakeRequest } from '@/core/testing/fakeService';
import { renderScreenHook } from '@/kit/testing/renderScreen';

import { useEditProfile } from './useEditProfile';

/**
 * With a country code present, the hook has no need to guess the country.
 */
const ADA = { id: 'ada', first_name: 'Ada', last_name: 'Obi', username: 'ada', country_code: 'NG' };

async function openEditor() {
  const pickers = fakePickers();
  const profile = deferred<object>();
  // The save route echoes the request body, so the merged record gets exactly the fields that were
  // sent.
  const routes = {
    ...PRESIGN,
    'GET /v1/me': () => profile.promise,
    'PATCH /v1/me': ({ body }: FakeRequest) => body,
    'GET /v1/app/avatar-defaults': { defaults: [] },
  };
  const app = await renderScreenHook(useEditProfile, { routes, user: ADA });
  await app.after(() => app.result.current.edit({ first_name: 'Adaeze' }));
  return { app, pickers, profile };
}

test('a late profile fills only the untouched fields', async () => {
  const { app, profile } = await openEditor();
  await app.after(() => profile.resolve({ ...ADA, first_name: 'Adanna', last_name: 'Okoro' }));
  expect(app.result.current.form).toMatchObject({ first_name: 'Adaeze', last_name: 'Okoro' });
});

test('a profile that is older than the save does not undo it, and the screen leaves by itself', async () => {
  const { app, profile } = await openEditor();
  // Replaces the route for later reads only; the read begun in openEditor still waits on the
  // deferred and answers with the old name below.
  app.service.routes['GET /v1/me'] = { ...ADA, first_name: 'Adaeze' };
  await app.after(() => app.result.current.save());
  await app.after(() => profile.resolve(ADA));
  expect(app.store.getState().auth.user?.first_name).toBe('Adaeze');
  // Matches the delay that the hook waits before it leaves.
  await app.pass(1100);
  expect(app.location()).toBe('/user/account');
});

test('the return after a save does not close the screen that the player has moved on to', async () => {
  const { app } = await openEditor();
  await app.after(() => app.result.current.save());
  await app.blur();
  await app.pass(1100);
  expect(app.location()).toBe('/elsewhere');
});

test('a save waits for the photo', async () => {
  const { app, pickers } = await openEditor();
  const stored = deferred<boolean>();
  pickers.storage.mockReturnValue(stored.promise);
  await app.after(() => app.result.current.choosePhoto('library'));
  // This save falls in the middle of the upload and must send nothing. The array match below also
  // fixes the length, so a second request would fail the test.
  await app.after(() => app.result.current.save());
  await app.after(() => stored.resolve(true));
  await app.after(() => app.result.current.save());
  expect(app.service.sent('PATCH /v1/me')).toMatchObject([
    { body: { first_name: 'Adaeze', avatar: 'https://store/file' } },
  ]);
  expect(pickers.storage).toHaveBeenCalledWith('https://store/put', 'file:///shot.PNG', 'image/png');
});

test('a failed upload says so and keeps what was typed', async () => {
  const { app, pickers } = await openEditor();
  pickers.storage.mockResolvedValue(false);
  await app.after(() => app.result.current.choosePhoto('library'));
  expect(app.result.current.error?.message).toBe("Couldn't upload the file.");
  expect(app.result.current.form).toMatchObject({ first_name: 'Adaeze', avatar: '' });
});
