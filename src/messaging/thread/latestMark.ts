import { sleep } from '@/core/time/sleep';

const PAUSE_MS = 1000;

/**
 * Sends a mark that covers every earlier row: the first at once, then one at a time with the newest row of that moment,
 * however many arrive. A failed mark is dropped; the next one covers its rows too.
 */
export function latestMark(send: (rowId: string) => Promise<unknown>): (rowId: string) => Promise<void> {
  let newest = '';
  let isSending = false;
  return async (rowId) => {
    newest = rowId;
    if (isSending) return;
    isSending = true;
    for (let sent = ''; sent !== newest;) {
      sent = newest;
      await send(sent).catch(() => undefined);
      await sleep(PAUSE_MS);
    }
    isSending = false;
  };
}
