import * as v from 'valibot';

import { getPreference, removePreference, setPreference } from '@/core/device/preferences';
import {
  deleteFile,
  fileFacts,
  freeDiskSpace,
  makeFolder,
  startTransfer,
  type Transfer,
  type TransferRequest,
} from '@/platform/cacheFiles';

import { canInstallInApp, updatesFolder } from './apkInstall';
import { apkFileName, downloadMatches, hasRoomFor, type ApkOffer } from './apkOffer';

export type ApkFailure = 'unavailable' | 'no_space' | 'network' | 'check_failed';

export type ApkDownloadResult =
  | { readonly ok: true; readonly uri: string }
  | { readonly ok: false; readonly reason: ApkFailure };

type Download = {
  readonly offer: ApkOffer;
  readonly onProgress: TransferRequest['onProgress'];
  isStopped: boolean;
  transfer?: Transfer;
};

const RESUME_KEY = 'qlr_apk_resume';
/** The offer that the partial file belongs to. How far it got is the file's length. */
const resumeRecord = v.object({ vc: v.number(), url: v.string() });

let active: Download | null = null;
let earlierWork: Promise<unknown> = Promise.resolve();

const ignore = () => undefined;

/**
 * Downloads the offered file, carrying on from an interrupted transfer, and checks its size and digest. A file that
 * fails the check is fetched once more from the start. It never rejects; a download that was stopped ends as "network".
 */
export function downloadApk(offer: ApkOffer, onProgress: Download['onProgress']): Promise<ApkDownloadResult> {
  const download: Download = { offer, onProgress, isStopped: false };
  const result = takeOver(() => fetchChecked(download).catch(() => failed('unavailable')));
  active = download;
  return result;
}

/** Resolves when the transfer has stopped; the partial file stays for the next download. */
export function pauseApkDownload(): Promise<void> {
  return takeOver(async () => {});
}

export function cancelApkDownload(offer: ApkOffer): Promise<void> {
  return takeOver(async () => {
    await removePreference(RESUME_KEY);
    const folder = updatesFolder();
    if (folder) await deleteFile(folder + apkFileName(offer.version_code)).catch(ignore);
  });
}

/** Checks a complete file's size and digest, and deletes one that fails. It never rejects. */
export async function checkOrDelete(uri: string, offer: ApkOffer): Promise<boolean> {
  if (await passesCheck(uri, offer)) return true;
  await deleteFile(uri).catch(ignore);
  return false;
}

/** Stops the running download and begins `work` once that has let go of the file: two writers would corrupt it. */
function takeOver<T>(work: () => Promise<T>): Promise<T> {
  if (active) active.isStopped = true;
  active?.transfer?.pause();
  active = null;
  const result = earlierWork.then(work);
  earlierWork = result.catch(ignore);
  return result;
}

async function fetchChecked(download: Download): Promise<ApkDownloadResult> {
  const { offer } = download;
  const folder = updatesFolder();
  if (!folder || !canInstallInApp()) return failed('unavailable');
  const uri = folder + apkFileName(offer.version_code);
  if (await passesCheck(uri, offer)) return { ok: true, uri };

  const free = await freeDiskSpace().catch(() => null);
  if (free !== null && !hasRoomFor(free, offer.size_bytes)) return failed('no_space');
  await makeFolder(folder).catch(ignore);

  for (const from of [await bytesHeld(uri, offer), 0]) {
    if (!(await transferAll(download, uri, from))) return failed('network');
    await removePreference(RESUME_KEY);
    if (await checkOrDelete(uri, offer)) return { ok: true, uri };
  }
  return failed('check_failed');
}

/** False when the transfer stopped short. */
async function transferAll(download: Download, file: string, from: number): Promise<boolean> {
  const { url, size_bytes, version_code } = download.offer;
  // Stored first: Android may kill the app in the middle of the transfer.
  await setPreference(RESUME_KEY, JSON.stringify({ vc: version_code, url }));
  if (download.isStopped) return false;
  const onProgress = (written: number, total: number) => download.onProgress(written, total > 0 ? total : size_bytes);
  download.transfer = startTransfer({ url, file, from, onProgress });
  return download.transfer.finished.catch(() => false);
}

/** How much of this offer's file an earlier transfer left; 0 when there is nothing to carry on from. */
async function bytesHeld(uri: string, offer: ApkOffer): Promise<number> {
  try {
    const { vc, url } = v.parse(resumeRecord, JSON.parse((await getPreference(RESUME_KEY)) ?? ''));
    const { size = 0 } = await fileFacts(uri);
    // Past the end of a whole file, a server refuses the range every time.
    return size < offer.size_bytes && vc === offer.version_code && url === offer.url ? size : 0;
  } catch {
    return 0;
  }
}

function passesCheck(uri: string, offer: ApkOffer): Promise<boolean> {
  return fileFacts(uri, { md5: true }).then(
    (facts) => downloadMatches(facts, offer),
    () => false,
  );
}

function failed(reason: ApkFailure): ApkDownloadResult {
  return { ok: false, reason };
}
