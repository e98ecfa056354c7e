/* The app's download of an update, against this service. Only the phone's files and its transfer are scripted. */
import { createHash } from 'node:crypto';

import { getPreference, setPreference } from '../../../src/core/device/preferences';
import { cancelApkDownload, downloadApk, pauseApkDownload } from '../../../src/notifications/updates/apkDownload';
import type { ApkOffer } from '../../../src/notifications/updates/apkOffer';
import type { Transfer, TransferRequest } from '../../../src/platform/cacheFiles';
import { startService, type TestClient } from '../../testing/client';

/**
 * Where the app is expected to put the file: the mocked `cacheFolder` supplies the first part, and
 * the app's own code the rest. The tests look into `mockFiles` by this path.
 */
const FILE = 'cache/updates/brevanto-2.apk';
const SIZE = 2 ** 21;

/**
 * Jest lifts `jest.mock` above the imports and lets its factories use outer variables only if
 * their names begin with `mock`. The mocked functions read these when they are called, by which
 * time they are set.
 */
const mockFiles = new Map<string, Buffer>();
const mockDisk = { free: 0 };
const mockMd5 = (bytes: Buffer) => createHash('md5').update(bytes).digest('hex');

jest.mock('@/platform/intentLauncher', () => ({ hasIntentLauncher: () => true }));
jest.mock('@/platform/cacheFiles', () => ({
  cacheFolder: () => 'cache/',
  freeDiskSpace: async () => mockDisk.free,
  makeFolder: async () => {},
  deleteFile: async (uri: string) => void mockFiles.delete(uri),
  async fileFacts(uri: string) {
    const bytes = mockFiles.get(uri);
    return bytes ? { exists: true, size: bytes.length, md5: mockMd5(bytes) } : { exists: false };
  },
  startTransfer: (request: TransferRequest) => mockTransfer(request),
}));

/**
 * Does a real fetch from the service but writes to `mockFiles`. It ends with true when the body is
 * complete and with false after a pause; a refusal or a broken connection rejects. What arrived
 * before that stays in the file, which is what a later download resumes from.
 */
function mockTransfer({ url, file, from, onProgress }: TransferRequest): Transfer {
  let isPaused = false;
  async function run() {
    const { ok, body } = await fetch(url, { headers: from ? { range: `bytes=${from}-` } : {} });
    if (!ok || !body) throw new Error('Refused.');
    // Parts are appended, so a transfer from the start must first drop what an earlier one left.
    if (!from) mockFiles.delete(file);
    const reader = body.getReader();
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      // Checked before the part is written, so the file stops growing once the transfer is paused,
      // even if another part has already arrived.
      if (isPaused) return false;
      const bytes = Buffer.concat([mockFiles.get(file) ?? Buffer.alloc(0), part.value]);
      mockFiles.set(file, bytes);
      // The first test expects the full size as the second figure of the progress, so the app
      // can't simply pass on the -1 it gets here.
      onProgress(bytes.length, -1);
    }
    return true;
  }
  return {
    finished: run(),
    pause: () => void (isPaused = true),
  };
}

let service: TestClient;
beforeAll(async () => (service = await startService()));
afterAll(() => service.close());

/**
 * Sets up a new offer and returns it as the app would receive it. The files and the request log
 * are cleared, so that `starts` counts this test's transfers alone.
 */
async function publish(terms: object = {}): Promise<ApkOffer> {
  mockFiles.clear();
  mockDisk.free = 2 * SIZE;
  await service.control('POST', '/releases/offer', {
    version: '1.1.0',
    route: 'direct_apk',
    size_bytes: SIZE,
    ...terms,
  });
  await service.control('DELETE', '/requests');
  const answer = await service.api('GET', '/v1/app/whats-new?version=1.0.0', undefined, await service.session());
  return answer.at('data.update_available.apk') as ApkOffer;
}

/** The byte at which each transfer began. */
async function starts(): Promise<number[]> {
  // `bytes=1048576-` loses its first six characters and the dash, which leaves 1048576. A request
  // without a range began at 0.
  const { body } = await service.control('GET', '/requests?path=/app-releases/*');
  return (body as { headers: { range?: string } }[]).map(({ headers }) => Number(headers.range?.slice(6, -1) ?? 0));
}

const ignore = () => {};
const DONE = { ok: true, uri: FILE };
const STOPPED = { ok: false, reason: 'network' };

test('a download that is cut carries on where it stopped, and a checked file is not fetched again', async () => {
  const offer = await publish({ cut_after_bytes: SIZE / 2 });
  expect(await downloadApk(offer, ignore)).toEqual(STOPPED);
  // Measured instead of assumed to be half the size, because the resumed transfer has to begin at
  // exactly what reached the file.
  const held = mockFiles.get(FILE)?.length;
  const progress = jest.fn();
  expect(await downloadApk(offer, progress)).toEqual(DONE);
  expect(progress).toHaveBeenLastCalledWith(SIZE, SIZE);
  expect(await downloadApk(offer, ignore)).toEqual(DONE);
  // Three downloads but two transfers: the third call found the finished file and fetched nothing.
  expect(await starts()).toEqual([0, held]);
});

test.each([
  ['paused', () => pauseApkDownload(), true],
  ['left running', async () => {}, true],
  ['cancelled', cancelApkDownload, false],
])('a download that starts right after one that was %s gets the file alone', async (_name, stop, isResumed) => {
  const offer = await publish();
  const results: Promise<unknown>[] = [];
  const first = await downloadApk(offer, () => {
    // Runs inside the first transfer's progress, and the length check keeps it to the first call.
    // The second download starts without waiting for the stop to finish, which is the overlap
    // under test. Its result is at index 1, after that of the stop.
    if (results.length === 0) results.push(stop(offer), downloadApk(offer, ignore));
  });
  expect([first, await results[1]]).toEqual([STOPPED, DONE]);
  // Where the second transfer resumes depends on how much had arrived, so this only tells a
  // resumed one from one that began again.
  expect((await starts()).map((byte) => byte > 0)).toEqual([false, isResumed]);
});

test('a download carries on after the app was killed in the middle of it', async () => {
  const offer = await publish({ cut_after_bytes: SIZE / 2 });
  let storedAtKill: Promise<string | null> | undefined;
  // Keeps the value stored at the first progress, as `??=` ignores the later calls. Putting it
  // back afterwards undoes whatever the app stored once the transfer had broken off.
  await downloadApk(offer, () => void (storedAtKill ??= getPreference('qlr_apk_resume')));
  // A killed app stores nothing more.
  await setPreference('qlr_apk_resume', (await storedAtKill) ?? '');
  const held = mockFiles.get(FILE)?.length;
  expect(await downloadApk(offer, ignore)).toEqual(DONE);
  // The file had grown since that value was stored, yet the download resumes at the file's full
  // length. The length on disk decides, not an older count.
  expect(await starts()).toEqual([0, held]);
});

test('a damaged file is fetched once more and then deleted', async () => {
  const offer = await publish({ damaged: true });
  expect(await downloadApk(offer, ignore)).toEqual({ ok: false, reason: 'check_failed' });
  // Both transfers begin at 0, as a file that failed its check is no base to resume from. After
  // the second failure nothing is left on disk.
  expect([await starts(), mockFiles.size]).toEqual([[0, 0], 0]);
});

test('nothing is fetched without room, and a part that the phone has cleared away is not resumed', async () => {
  const offer = await publish({ cut_after_bytes: SIZE / 2 });
  await downloadApk(offer, ignore);
  mockFiles.clear();
  // Room for exactly one file is not enough, while twice the size is.
  mockDisk.free = SIZE;
  expect(await downloadApk(offer, ignore)).toEqual({ ok: false, reason: 'no_space' });
  mockDisk.free = 2 * SIZE;
  expect(await downloadApk(offer, ignore)).toEqual(DONE);
  // The refused attempt made no request. The second transfer began at 0 because the held part was
  // gone, and it ran to the end, so the service's cut applies to the first transfer only.
  expect(await starts()).toEqual([0, 0]);
});
