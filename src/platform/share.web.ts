import { copyText } from './clipboard';
import type { SharedText, ShareOutcome } from './share';

/** Most desktop browsers have no share sheet, so there the text is copied. */
export async function shareText({ message, title }: SharedText): Promise<ShareOutcome> {
  try {
    await navigator.share({ text: message, title });
    return 'shared';
  } catch (error) {
    if (error instanceof DOMException && error.name === 'AbortError') return 'dismissed';
    return (await copyText(message)) ? 'copied' : 'failed';
  }
}
