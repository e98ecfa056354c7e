/*
 * Tests the update prompts together, with `WhatsNewSheet` and `UpdateBanner` mounted side by side
 * as overlays so that their order of precedence shows. `open` sets the state of the downloaded
 * update and the service's answer, renders both, and returns helpers to press, navigate and read
 * the headings on screen. Downloads, the installer, links and restarts are mocked, so the tests
 * steer their results and inspect the calls.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';

import { APK_URL_PREFIX, DOWNLOAD_URL } from '@/core/settings/settings';
import { deferred } from '@/core/testing/deferred';
import { comeBack } from '@/kit/testing/fakeAppState';
import { renderScreen } from '@/kit/testing/renderScreen';
import { crashReporter } from '@/platform/crashReporter';
import { startActivity } from '@/platform/intentLauncher';
import { openUrl } from '@/platform/openUrl';
import * as otaUpdates from '@/platform/otaUpdates';

import { checkOrDelete, downloadApk, type ApkDownloadResult } from './apkDownload';
import { UpdateBanner } from './UpdateBanner';
import { WhatsNewSheet } from './WhatsNewSheet';

jest.mock('./apkDownload');
jest.mock('@/platform/otaUpdates');
jest.mock('@/platform/openUrl');
jest.mock('@/platform/cacheFiles', () => ({ contentUriOf: async (file: string) => `content:${file}` }));
// An intent launcher must seem present, or `canInstallInApp` would be false and the dialog would
// show the browser text instead of the download steps.
jest.mock('@/platform/intentLauncher', () => ({ hasIntentLauncher: () => true, startActivity: jest.fn() }));
jest.mock('expo-updates', () => ({ isEnabled: false }));
// Build 1 is below the `version_code` 2 of `apkOffer`, which makes that offer count as newer.
jest.mock('expo-application', () => ({ nativeApplicationVersion: '1.0.0', nativeBuildVersion: '1' }));
jest.mock('@/platform/appState', () => jest.requireActual('@/kit/testing/fakeAppState'));

const ota = jest.mocked(otaUpdates);
const NEWS = 'GET /v1/app/whats-new';
const SEEN = 'POST /v1/app/whats-new/seen';
const RESTART_CARD = 'App update ready';
const APK_DIALOG = 'A new version of Brevanto is ready';
/**
 * Made to pass `usableOffer`: the address starts with the allowed prefix, the digest has 32 hex
 * digits, and the size is a whole number, 8,388,608 bytes, shown as "8 MB".
 */
const apkOffer = {
  version: '2.0.0',
  route: 'direct_apk',
  apk: { url: `${APK_URL_PREFIX}b.apk`, size_bytes: 8 * 2 ** 20, md5: 'a'.repeat(32), version_code: 2 },
};

// This clears recorded calls, not the return values that a test has set, so each test should set
// the ones it depends on.
beforeEach(() => jest.clearAllMocks());

async function open(news: object, pendingId?: string) {
  // A `pendingId` stands for a downloaded update. Passing 'running' makes it equal to `runningId`,
  // the case of an update that is already in use.
  ota.useOtaState.mockReturnValue({ isUpdatePending: !!pendingId, pendingId: pendingId ?? null, runningId: 'running' });
  const app = await renderScreen(<></>, {
    routes: { [NEWS]: news, [SEEN]: {} },
    overlay: (
      <>
        <WhatsNewSheet />
        <UpdateBanner />
      </>
    ),
  });
  return {
    ...app,
    press: (name: string) => app.after(() => fireEvent.press(screen.getByRole('button', { name }))),
    go: (path: string) => app.after(() => router.push(path)),
    comeBack: () => app.after(comeBack),
    // Both kinds of prompt have a heading, so this list shows which are open, and an empty one
    // means none.
    prompts: () => screen.queryAllByRole('header').map(({ props }) => props.children),
  };
}

test('no prompt shows in a game, only notes during a payment, and the restart waits behind the new version', async () => {
  const notes = [{ release_key: 'native:1.0.0', channel: 'native', version: '1.0.0' }, { release_key: 'older' }];
  // All three prompts are due at once here: a note, a file offer and a restart. What appears on
  // each route therefore shows the precedence.
  const { go, press, prompts, service } = await open({ notes, update_available: apkOffer }, 'staged');
  expect(prompts()).toEqual([APK_DIALOG]);
  await go('/play');
  expect(prompts()).toEqual([]);
  // A payment route holds back the file offer and the restart card, but not the note.
  await go('/user/wallet/deposit');
  expect(prompts()).toEqual(["You're on 1.0.0"]);
  await press('Got it');
  expect(service.sent(SEEN).map(({ body }) => body)).toMatchObject([{ release_key: 'native:1.0.0' }]);
  await go('/user/home');
  // Putting the offer off ends its hold on the restart card, which can now appear.
  await press('Later');
  expect(prompts()).toEqual([RESTART_CARD]);
  for (const path of ['/user/wallet/withdraw', '/play']) {
    await go(path);
    expect(prompts()).toEqual([]);
  }
});

test('a failed restart is reported and lets the player go on', async () => {
  // The rejection must reach the player as the "failed" card and the crash reporter as an event,
  // not as an unhandled error.
  ota.restartIntoUpdate.mockRejectedValue(new Error('Busy'));
  const { press, prompts } = await open({}, 'staged');
  const record = jest.spyOn(crashReporter, 'recordCustomEvent').mockReturnValue();
  await press('Update now');
  const facts = { errorMessage: 'Busy', runningUpdateId: 'running', pendingUpdateId: 'staged' };
  expect(record.mock.calls.map(([type, , attributes]) => [type, attributes])).toEqual([['OtaReloadFailed', facts]]);
  await press('Continue');
  expect(prompts()).toEqual([]);
});

test('the update that already runs is not offered', async () => {
  expect((await open({}, 'running')).prompts()).toEqual([]);
});

test('a return to the foreground starts one check at a time, and asks for an offer only after half an hour', async () => {
  // Left unresolved so that the first check is still running when the app comes back a second
  // time; a second check would show in the call count at the end.
  const check = deferred<boolean>();
  ota.areUpdatesEnabled.mockReturnValue(true);
  ota.isUpdateAvailable.mockReturnValue(check.promise);
  const { service, pass, after, comeBack, prompts } = await open({});
  service.routes[NEWS] = { update_available: apkOffer };
  // 29 minutes are not enough for a new request. The further minute below makes 30, and the next
  // return brings the offer.
  await pass(29 * 60_000);
  await comeBack();
  expect(prompts()).toEqual([]);
  await pass(60_000);
  await comeBack();
  expect(prompts()).toEqual([APK_DIALOG]);
  await after(() => check.resolve(true));
  expect([ota.isUpdateAvailable.mock.calls.length, ota.fetchUpdate.mock.calls.length]).toEqual([1, 1]);
});

// The second address is not a web page, so `downloadPageOf` skips it, and the route 'store' then
// leads to `DOWNLOAD_URL`.
test.each([
  ['https://store.test/brevanto', 'https://store.test/brevanto'],
  ['intent://evil', DOWNLOAD_URL],
])('a mandatory offer with the address %s stays, and opens %s', async (update_url, opened) => {
  const { press, prompts } = await open({
    update_available: { version: '2', route: 'store', mandatory: true, update_url },
  });
  // Pressed first to prove that closing has no effect on a mandatory offer.
  fireEvent.press(screen.getByLabelText('Close'));
  await press('Update now');
  expect(jest.mocked(openUrl).mock.calls).toEqual([[opened]]);
  expect(prompts()).toEqual(['Version 2 is available']);
  expect(screen.queryByText('Not now')).toBeNull();
});

test('the late answer of a paused download does not end the resumed one, whose file goes to the installer while it is whole', async () => {
  // One promise for each call of `downloadApk`, so the first can be answered after the second has
  // begun.
  const [paused, resumed] = [deferred<ApkDownloadResult>(), deferred<ApkDownloadResult>()];
  const download = jest.mocked(downloadApk).mockReturnValueOnce(paused.promise).mockReturnValueOnce(resumed.promise);
  const { press, after } = await open({ update_available: apkOffer });
  await press('Download update');
  // Argument 1 of the call is `onProgress`; this reports 3 of 8 MB.
  await after(() => download.mock.lastCall?.[1](3 * 2 ** 20, 8 * 2 ** 20));
  await press('Pause');
  await press('Resume');
  // A stopped download ends as "network". Were this answer taken for the resumed download's, the
  // failure text would replace the progress that is expected next.
  await after(() => paused.resolve({ ok: false, reason: 'network' }));
  expect(screen.getByText('3 MB of 8 MB')).toBeTruthy();

  await after(() => resumed.resolve({ ok: true, uri: 'b.apk' }));
  // The file passes the check before the first install and fails it before the second. So the
  // installer opens once, and the second press ends at "Try again".
  jest.mocked(checkOrDelete).mockResolvedValueOnce(true).mockResolvedValueOnce(false);
  await press('Install update');
  await press('Install again');
  const intent = { data: 'content:b.apk', type: 'application/vnd.android.package-archive', flags: 1 };
  expect(jest.mocked(startActivity).mock.calls).toEqual([['android.intent.action.VIEW', intent]]);
  expect(screen.getByRole('button', { name: 'Try again' })).toBeTruthy();
});

test('a file that failed its check is never offered for installing', async () => {
  jest.mocked(downloadApk).mockResolvedValue({ ok: false, reason: 'check_failed' });
  const { press } = await open({ update_available: apkOffer });
  await press('Download update');
  expect(screen.getByText(/did not pass our check/)).toBeTruthy();
  // The pattern covers both "Install update" and "Install again".
  expect(screen.queryByRole('button', { name: /^Install/ })).toBeNull();
});
