import { useState } from 'react';

import { getDataExportStatus, runDataExport } from '@/account/accountExtras';
import { useUserRecord } from '@/account/useUserRecord';
import { SAFE_TO_REPEAT } from '@/core/api/doubts';
import { isRefusal } from '@/core/api/failures';
import { messageOr } from '@/core/api/messageOf';
import { isWebAddress } from '@/core/links/isWebAddress';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';
import { Alert } from '@/kit/messages/Alert';
import { openUrl } from '@/platform/openUrl';

/** The download link lives only as long as the screen. */
export function useDataExport() {
  const { token } = useUserRecord();
  const status = useLoad(getDataExportStatus, [], { fallback: messageOr("Couldn't check your export.") });
  const [link, setLink] = useState('');

  async function fetchLink() {
    setLink('');
    setLink((await runDataExport(token)).data.url ?? '');
    await status.reload();
    return true;
  }

  // Asking again gives the link of a file that is built already. The next visit would only show the wait for another.
  const build = useAction(fetchLink, { unconfirmed: SAFE_TO_REPEAT, recheck: fetchLink });

  async function download() {
    const hasOpened = isWebAddress(link) && (await openUrl(link));
    if (!hasOpened) Alert.alert('Could not open the link', 'Copy it into your browser instead.');
  }

  function retry() {
    // After a lost answer the file may exist, and a reloaded status would only start the wait without its link.
    if (build.failure && !isRefusal(build.failure)) {
      void build.run();
      return;
    }
    build.clearError();
    void status.retry();
  }

  const { can_export, days_until_next } = status.data ?? {};
  return {
    isLoading: status.status === 'loading',
    error: build.error ?? status.error,
    canBuild: Boolean(can_export),
    daysToWait: can_export ? undefined : days_until_next,
    link,
    building: build.busy,
    build: build.run,
    download,
    retry,
  };
}
