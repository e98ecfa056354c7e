import { APK_URL_PREFIX } from '@/core/settings/settings';
import { isObject, isString } from '@/core/text/textUtils';
import type { FileFacts } from '@/platform/cacheFiles';

/** An offered file that the app may download and hand to the installer. */
export type ApkOffer = {
  readonly url: string;
  readonly size_bytes: number;
  readonly md5: string;
  readonly sha256: string | null;
  readonly version_code: number;
};

/** Installing needs room beside the file. */
const FREE_SPACE_FACTOR = 1.5;

const textOf = (value: unknown) => String(value ?? '').trim();

/** Null when the description is malformed, names a foreign address or is no newer than the installed build. */
export function usableOffer(apk: unknown, installedBuild: number | null): ApkOffer | null {
  if (!isObject(apk)) return null;
  const version_code = parseBuild(apk.version_code);
  const url = textOf(apk.url);
  const size_bytes = Number(apk.size_bytes);
  const md5 = textOf(apk.md5).toLowerCase();
  if (version_code === null || version_code <= (installedBuild ?? 0) || !isAllowedApkUrl(url)) return null;
  if (!Number.isInteger(size_bytes) || size_bytes <= 0 || !/^[0-9a-f]{32}$/.test(md5)) return null;
  return { url, size_bytes, md5, sha256: isString(apk.sha256) ? apk.sha256 : null, version_code };
}

/** Only a plainly named file in the content host's release folder. */
function isAllowedApkUrl(address: string | null | undefined): boolean {
  const url = textOf(address);
  if (!APK_URL_PREFIX || !url.startsWith(APK_URL_PREFIX)) return false;
  const name = url.slice(APK_URL_PREFIX.length);
  return /^[\w./-]*\.apk$/.test(name) && !name.includes('..') && !name.includes('//');
}

export function parseBuild(value: unknown): number | null {
  const text = textOf(value);
  return (/^\d{1,9}$/.test(text) && Number(text)) || null;
}

export function hasRoomFor(freeBytes: number, sizeBytes: number): boolean {
  return Number.isFinite(freeBytes) && freeBytes >= FREE_SPACE_FACTOR * sizeBytes;
}

export function downloadMatches({ exists, size, md5 }: FileFacts, offer: ApkOffer): boolean {
  return exists && size === offer.size_bytes && textOf(md5).toLowerCase() === offer.md5.toLowerCase();
}

export const apkFileName = (versionCode: number) => `brevanto-${versionCode}.apk`;

/** The files of builds that are installed or older, and packages of any other name. */
export function staleApkFiles(names: readonly string[], installedBuild: number | null): string[] {
  return names.filter((name) => {
    const build = /^brevanto-(\d+)\.apk$/.exec(name)?.[1];
    if (build === undefined) return name.endsWith('.apk');
    return installedBuild !== null && Number(build) <= installedBuild;
  });
}
