/*
 * Pins the rules for accepting an APK offer, clearing old packages, checking disk space and
 * interrupting a screen. The offer cases start from one valid `apk` and alter its fields.
 */
import { APK_URL_PREFIX } from '@/core/settings/settings';

import { hasRoomFor, staleApkFiles, usableOffer } from './apkOffer';
import { isSafeToInterrupt } from './interruptRules';

const MD5 = '0123456789abcdef0123456789abcdef';
const apk = { url: `${APK_URL_PREFIX}v2/brevanto-22.apk`, size_bytes: 1000, md5: MD5, sha256: null, version_code: 22 };

test('an offer is accepted in any spelling of its numbers and its digest', () => {
  // Numeric strings, padding and an upper-case digest must all normalise to the same offer. With a
  // null installed version there is nothing to compare against.
  const spelled = { ...apk, size_bytes: '1000', md5: ` ${MD5.toUpperCase()}`, version_code: ' 22 ' };
  expect([usableOffer(spelled, 21), usableOffer(apk, null)]).toEqual([apk, apk]);
});

// Each row spoils one field while 21 is installed, so version 21 is refused for not being newer.
test.each([
  { url: 'https://evil.test/app-releases/a.apk' },
  { url: `${APK_URL_PREFIX}../uploads/a.apk` },
  { url: `${APK_URL_PREFIX}%2e%2e/a.apk` },
  { url: `${APK_URL_PREFIX}a//b.apk` },
  { url: `${APK_URL_PREFIX}a?x=.apk` },
  { url: `${APK_URL_PREFIX}a.zip` },
  { size_bytes: 0 },
  { size_bytes: 10.5 },
  { md5: MD5.slice(1) },
  { version_code: 21 },
  { version_code: 22.5 },
  { version_code: 1e9 },
])('an offer with %j is refused', (fault) => expect(usableOffer({ ...apk, ...fault }, 21)).toBeNull());

test('installed and stray packages are stale, and a download needs half its size again', () => {
  const names = ['brevanto-20.apk', 'brevanto-21.apk', 'brevanto-22.apk', 'other.apk', 'notes.txt'];
  // Version 22 is newer than 21 and stays, while `notes.txt` is not a package.
  expect(staleApkFiles(names, 21)).toEqual(['brevanto-20.apk', 'brevanto-21.apk', 'other.apk']);
  expect(staleApkFiles(names, null)).toEqual(['other.apk']);
  // 1000 bytes need 1500 free, so 1499 fails.
  expect([1500, 1499, NaN].map((free) => hasRoomFor(free, 1000))).toEqual([true, false, false]);
});

// Whole path segments count: `/player` is not `/play`.
test.each([
  ['/play', false],
  ['/user/wallet/deposit//', false],
  ['/user/security/2fa/setup', false],
  ['/player', true],
  ['/user/wallet/deposits', true],
  ['/user/wallet/payout-accounts', true],
  [undefined, true],
])('%s is safe to interrupt: %s', (path, isSafe) => expect(isSafeToInterrupt(path)).toBe(isSafe));
