/*
 * Decides when the card for a restart into a downloaded update may appear, and follows the
 * attempt. The status goes from "asking" to "busy" on a tap, to "failed" if the restart does not
 * happen, and to "continued" once the player has dismissed that message. An offered new version or
 * an unsuitable route holds the card back without changing the status, so it returns when they no
 * longer apply.
 */
import { usePathname } from 'expo-router';
import { useState } from 'react';

import { AppText } from '@/kit/controls/AppText';
import { Button } from '@/kit/controls/Button';

import { useApkOfferPending } from './apkOfferPending';
import { isSafeToInterrupt } from './interruptRules';
import { UpdateCard } from './UpdateCard';
import { useOtaUpdates } from './useOtaUpdates';

/** Asks for the restart into a downloaded update, as soon as the player is somewhere that a restart does no harm. */
export function UpdateBanner() {
  const { updateReady, applyUpdate } = useOtaUpdates();
  const isApkOffered = useApkOfferPending();
  const path = usePathname();
  const [status, setStatus] = useState<'asking' | 'busy' | 'failed' | 'continued'>('asking');
  // This return must stay below the hooks, which have to run in the same order on each render.
  // "continued" keeps the card away for as long as this component stays mounted.
  if (!updateReady || status === 'continued' || isApkOffered || !isSafeToInterrupt(path)) return null;

  async function update() {
    setStatus('busy');
    // A rejected restart arrives here as false. On success the status stays "busy" while the app
    // restarts.
    if (!(await applyUpdate())) setStatus('failed');
  }

  return (
    <UpdateNowModal
      busy={status === 'busy'}
      failed={status === 'failed'}
      onUpdate={update}
      onContinue={() => setStatus('continued')}
    />
  );
}

type Props = {
  readonly busy: boolean;
  readonly failed: boolean;
  readonly onUpdate: () => unknown;
  readonly onContinue: () => void;
};

function UpdateNowModal({ busy, failed, onUpdate, onContinue }: Props) {
  // No second try is offered here: the waiting update loads at the next start anyway, so the
  // player just moves on.
  if (failed) {
    return (
      <UpdateCard icon="refresh-circle-outline" title="Update will finish later">
        <AppText center>
          We could not restart Brevanto just now. The update will load the next time you open the app.
        </AppText>
        <Button label="Continue" onPress={onContinue} />
      </UpdateCard>
    );
  }
  return (
    <UpdateCard icon="sparkles" title="App update ready">
      <AppText center>
        Tap Update now to get the latest games, fixes and improvements. Nothing to download; it takes a few seconds.
      </AppText>
      <Button label="Update now" busy={busy} onPress={onUpdate} />
    </UpdateCard>
  );
}
