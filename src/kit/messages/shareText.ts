import { type SharedText, shareText as openShareSheet } from '@/platform/share';

import { Alert } from './Alert';

/** Shares a text. A browser without a share sheet copies it instead, and the player is told so. */
export async function shareText(text: SharedText): Promise<void> {
  if ((await openShareSheet(text)) === 'copied') Alert.alert('Copied', 'Paste the text wherever you need it.');
}
