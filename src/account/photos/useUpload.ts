import { asFailure } from '@/core/api/failures';
import { useAction } from '@/kit/data/useAction';

import type { LocalFile } from './pickPhoto';

/**
 * Uploads one picked file at a time with `send`. `setError` gets null when an upload starts, and the text of any
 * failure, the picker's included.
 */
export function useUpload(send: (file: LocalFile) => Promise<void>, setError: (text: string | null) => void) {
  const failWith = (fallback: string) => (failure: unknown) => setError(asFailure(failure).message ?? fallback);

  const sending = useAction(async (file: LocalFile, fallback: string) => {
    setError(null);
    await send(file).catch(failWith(fallback));
  });

  async function start(picking: Promise<LocalFile | null>, fallback: string): Promise<void> {
    const file = await picking.catch(failWith(fallback));
    if (file) await sending.run(file, fallback);
  }

  return { start, uploading: sending.busy };
}
