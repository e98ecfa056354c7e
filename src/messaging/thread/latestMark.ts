import { isFinalRefusal } from '@/core/api/failures';
import { watchSession } from '@/core/auth/sessionEpoch';
import { sleep } from '@/core/time/sleep';

const PAUSE_MS = 1000;
/** How often a mark is tried in a row. Each failure doubles the pause. */
const TRIES = 5;

/**
 * Sends a mark that covers every earlier row: the first at once, then one at a time with the newest row of that moment,
 * however many arrive. Without a row it tries again one that never got through.
 */
export function latestMark(send: (rowId: string) => Promise<unknown>): (rowId?: string) => Promise<void> {
  const hasSessionEnded = watchSession();
  let newest = '';
  let settled = '';
  let isSending = false;

  const isSettled = (rowId: string) =>
    send(rowId).then(
      () => true,
      (failure) => isFinalRefusal(failure),
    );

  return async (rowId = newest) => {
    newest = rowId;
    if (isSending) return;
    isSending = true;
    for (let failures = 0; settled !== newest && failures < TRIES && !hasSessionEnded();) {
      const tried = newest;
      if (await isSettled(tried)) [settled, failures] = [tried, 0];
      else failures += 1;
      await sleep(PAUSE_MS * 2 ** failures);
    }
    isSending = false;
  };
}
