import { Share } from 'react-native';

export type SharedText = { readonly message: string; readonly title?: string };

/** "copied" comes only from a browser without a share sheet. */
export type ShareOutcome = 'shared' | 'copied' | 'dismissed' | 'failed';

/** Opens the system share sheet. It never rejects. */
export async function shareText({ message, title }: SharedText): Promise<ShareOutcome> {
  try {
    const { action } = await Share.share({ message, title }, { dialogTitle: title });
    return action === Share.dismissedAction ? 'dismissed' : 'shared';
  } catch {
    return 'failed';
  }
}
