/*
 * Checks the rules for admitting, describing and sizing attachments, and where links lead. The
 * router and the in-app browser are mocked, so the link tests look at the recorded calls. Those
 * records carry over from one test to the next unless they are cleared.
 */
import { router } from 'expo-router';

import { webDomain } from '@/core/links/appLinks';
import { openInAppBrowser } from '@/platform/inAppBrowser';

import { pictureHeight, sizeLine } from './attachmentLayout';
import { openExternally, openLink } from './openLink';
import { admit, fromDocument, fromMedia } from './stagedAttachments';

// Jest hoists these calls above the imports, so `openLink` gets the fakes too.
jest.mock('expo-router', () => ({ router: { push: jest.fn() } }));
jest.mock('@/platform/inAppBrowser', () => ({ openInAppBrowser: jest.fn() }));

const file = (size: number | null) => fromDocument({ uri: 'file:///a', name: 'a', mime: null, size });
/**
 * 25 * 1024 * 1024, the largest size that is still admitted.
 */
const LIMIT = 26_214_400;

// The last case has both problems, no free place and two large files, and expects the alert about
// size.
it.each([
  [0, [LIMIT, null], 2, undefined],
  [8, [1, 1, 1], 2, 'Attachment limit'],
  [0, [1, LIMIT + 1], 1, 'File too large'],
  [10, [1, LIMIT + 1, LIMIT + 1], 0, 'Some files too large'],
])('with %i staged, of files of %j bytes takes %i', (staged, sizes, count, title) => {
  const { taken, alert } = admit(sizes.map(file), staged);
  expect([taken.length, alert?.title]).toEqual([count, title]);
});

it.each([
  ['a.MOV', true, 'video/quicktime'],
  ['a.WEBP', false, 'image/webp'],
  ['a', false, 'image/jpeg'],
])('guesses the type of %s', (uri, isVideo, mime) => {
  const unknown = { name: null, mime: null, size: null, width: null, height: null, duration: null };
  expect(fromMedia({ ...unknown, uri, isVideo }).mime).toBe(mime);
});

it('sizes pictures and files', () => {
  expect([500, 1000, 1920].map((height) => pictureHeight({ width: 1000, height }))).toEqual([120, 232, 300]);
  // 1536 bytes are 1.5 KB and round up to 2. One byte below a megabyte reads "1024 KB", because
  // the unit is chosen before rounding.
  expect([0, 1023, 1536, 1_048_575, 1_048_576].map(sizeLine)).toEqual([
    'Tap to open',
    '1023 B',
    '2 KB',
    '1024 KB',
    '1.0 MB',
  ]);
});

it('opens web addresses and nothing else', async () => {
  for (const url of ['javascript:go()', 'intent://pay', 'file:///data', ' https://x.io', 'HTTPS://x.io/a.pdf'])
    await openExternally(url);
  // An upper-case scheme passes, while a leading space is enough to keep an address out.
  expect(jest.mocked(openInAppBrowser).mock.calls).toEqual([['HTTPS://x.io/a.pdf']]);
});

it("opens the lobby for a link to the game room, because the room's page may start an attempt", async () => {
  const room = 'play?slug=2048&groupId=7';
  // The test above left one call, which would spoil the count at the end.
  jest.mocked(openInAppBrowser).mockClear();
  for (const path of [`/${room}`, `/user/../${room}`, `/(app)//${room}`, `\\${room}`])
    await openLink(`https://me@${webDomain()}${path}`);
  expect(jest.mocked(router.push).mock.calls.flat()).toEqual(Array(4).fill('/user/tournaments/group/7'));
  // The same path on another host is an ordinary web page, so it goes to the browser.
  await openLink(`https://x.io/${room}`);
  expect(openInAppBrowser).toHaveBeenCalledTimes(1);
});
