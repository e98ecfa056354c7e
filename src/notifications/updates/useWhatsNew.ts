import { useEffect, useState } from 'react';

import { selectAuthToken } from '@/core/auth/authSlice';
import { elapsedSince, now } from '@/core/device/now';
import { MINUTE_MS } from '@/core/time/durations';
import { useLoad } from '@/kit/data/useLoad';
import { subscribeForeground } from '@/platform/appState';
import { useAppSelector } from '@/store/hooks';

import { cleanupInstalledApks } from './apkInstall';
import { setApkOfferPending } from './apkOfferPending';
import { fetchWhatsNew, markWhatsNewSeen } from './releasesApi';
import type { UpdateOffer } from './releaseTypes';

const RECHECK_MS = 30 * MINUTE_MS;

/** The release note that the player has not seen, and the update on offer. Every failure is silent. */
export function useWhatsNew() {
  const token = useAppSelector(selectAuthToken) ?? '';
  const { data, setData } = useLoad(loadWhatsNew, []);
  const [rechecked, setRechecked] = useState<{ readonly offer: UpdateOffer | null } | null>(null);
  const [isPutOff, setIsPutOff] = useState(false);
  const offer = isPutOff ? null : rechecked ? rechecked.offer : (data?.update_available ?? null);
  const note = data?.notes.at(0) ?? null;
  const isApkOffered = offer?.route === 'direct_apk';

  useEffect(() => void cleanupInstalledApks(), []);
  useEffect(() => (token ? watchOffer(token, (offer) => setRechecked({ offer })) : undefined), [token]);
  useEffect(() => {
    setApkOfferPending(isApkOffered);
    return () => setApkOfferPending(false);
  }, [isApkOffered]);

  return {
    note,
    offer,
    isApkOffered,
    /** Hides the offer until the next sign-in or start of the app. */
    putOff: () => setIsPutOff(true),
    confirmNote() {
      markSeen(note?.release_key || data?.current_key, token);
      setData((held) => ({ ...held, notes: [] }));
    },
  };
}

async function loadWhatsNew(token: string) {
  const answer = await fetchWhatsNew(token);
  if (answer.data.first_time) markSeen(answer.data.current_key, token);
  return answer;
}

function markSeen(key: string | null | undefined, token: string): void {
  if (key && token) markWhatsNewSeen(key, token).catch(() => undefined);
}

/** An app may stay open for days: it asks for the offer again when it comes back after a while. */
function watchOffer(token: string, onOffer: (offer: UpdateOffer | null) => void): () => void {
  let checkedAt = now();
  return subscribeForeground((isBack) => {
    if (!isBack || elapsedSince(checkedAt) < RECHECK_MS) return;
    checkedAt = now();
    fetchWhatsNew(token).then(
      ({ data }) => onOffer(data.update_available),
      () => undefined,
    );
  });
}
