import { useRef, useState } from 'react';

import { cancelApkDownload, checkOrDelete, downloadApk, pauseApkDownload, type ApkFailure } from './apkDownload';
import { installApk } from './apkInstall';
import type { ApkOffer } from './apkOffer';

export type ApkUpdatePhase =
  | { readonly kind: 'offer' }
  | { readonly kind: 'downloading' | 'paused'; readonly written: number; readonly total: number }
  | { readonly kind: 'ready' | 'installing' | 'installer_closed'; readonly uri: string }
  | { readonly kind: 'failed'; readonly reason: ApkFailure };

/** Downloads an offered update and hands it to the system's installer. */
export function useApkUpdate(offer: ApkOffer) {
  const [phase, setPhase] = useState<ApkUpdatePhase>({ kind: 'offer' });
  /** The download that the dialog follows. One that was paused or cancelled may answer after the next has begun. */
  const followed = useRef<symbol | null>(null);

  async function start() {
    const mine = Symbol();
    followed.current = mine;
    setPhase({ kind: 'downloading', written: phase.kind === 'paused' ? phase.written : 0, total: offer.size_bytes });
    const result = await downloadApk(offer, (written, total) => {
      if (followed.current === mine) setPhase({ kind: 'downloading', written, total });
    });
    if (followed.current !== mine) return;
    followed.current = null;
    setPhase(result.ok ? { kind: 'ready', uri: result.uri } : { kind: 'failed', reason: result.reason });
  }

  function pause() {
    followed.current = null;
    setPhase((now) => (now.kind === 'downloading' ? { ...now, kind: 'paused' } : now));
    void pauseApkDownload();
  }

  function cancel() {
    followed.current = null;
    setPhase({ kind: 'offer' });
    void cancelApkDownload(offer);
  }

  async function install(uri: string) {
    setPhase({ kind: 'installing', uri });
    // The file has waited in the cache, which Android empties when space runs low.
    if (!(await checkOrDelete(uri, offer))) return setPhase({ kind: 'failed', reason: 'check_failed' });
    const hasOpened = await installApk(uri);
    setPhase(hasOpened ? { kind: 'installer_closed', uri } : { kind: 'failed', reason: 'unavailable' });
  }

  return { phase, start, pause, cancel, install };
}
