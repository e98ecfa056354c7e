/*
 * Describes files on their way into a message and decides which of them get in. `fromMedia` and
 * `fromDocument` bring the results of the two pickers into one shape, and `admit` then sorts them
 * by size and free places. Nothing here uploads or shows anything: the caller does both with what
 * `admit` returns.
 */
import { MAX_ATTACHMENTS, type MessageAttachment } from '@/messaging/chatTypes';
import type { PickedFile, PickedMedia } from '@/platform/imagePicker';

/** A file that was picked for the next message, before it is staged. */
export type PickedAttachment = Omit<MessageAttachment, 'url' | 'thumb_url' | 'mime'> & {
  /** The file on the device. */
  readonly preview_uri: string;
  readonly mime: string;
};

export type StagedAttachment = PickedAttachment & {
  readonly local_id: string;
  readonly status: 'uploading' | 'ready' | 'failed';
  /** The stored file, once it is ready. */
  readonly url: string | null;
};

/**
 * The alert texts spell out 25 MB, so they have to change along with this.
 */
const MAX_BYTES = 25 * 1024 * 1024;

export function fromMedia({ uri, isVideo, mime, ...facts }: PickedMedia): PickedAttachment {
  return { ...facts, kind: isVideo ? 'video' : 'image', preview_uri: uri, mime: mime ?? guessMime(uri, isVideo) };
}

export function fromDocument({ uri, mime, ...facts }: PickedFile): PickedAttachment {
  const unknown = { width: null, height: null, duration: null };
  return { ...facts, ...unknown, kind: kindForMime(mime), preview_uri: uri, mime: mime ?? 'application/octet-stream' };
}

/** The picked files that fit into the message, and the one alert that explains the rest. */
export function admit(picked: readonly PickedAttachment[], stagedCount: number) {
  // An unknown size counts as zero and passes, as does a file of exactly the limit.
  const small = picked.filter(({ size }) => (size ?? 0) <= MAX_BYTES);
  // Large files are already gone, so they use up no places. The clamp matters because a negative
  // end would make `slice` count from the back and still take files.
  const taken = small.slice(0, Math.max(0, MAX_ATTACHMENTS - stagedCount));
  return { taken, alert: alertFor(picked.length - small.length, small.length > taken.length) };
}

function alertFor(tooLarge: number, isOverLimit: boolean) {
  // Size outranks the number of files: when both rules left something out, only the size is
  // mentioned.
  if (tooLarge === 1) return { title: 'File too large', text: '1 attachment skipped — max 25 MB each.' };
  if (tooLarge > 1) return { title: 'Some files too large', text: `${tooLarge} attachments skipped — max 25 MB each.` };
  if (!isOverLimit) return null;
  return { title: 'Attachment limit', text: `You can attach up to ${MAX_ATTACHMENTS} files per message.` };
}

function guessMime(uri: string, isVideo: boolean): string {
  const path = uri.toLowerCase();
  if (isVideo) return path.endsWith('.mov') ? 'video/quicktime' : 'video/mp4';
  // The captured ending becomes the subtype, so `a.WEBP` gives `image/webp`; without a match it is
  // `image/jpeg`.
  return `image/${/\.(png|webp|gif)$/.exec(path)?.[1] ?? 'jpeg'}`;
}

function kindForMime(mime: string | null): MessageAttachment['kind'] {
  // A null type, or one such as `application/pdf`, matches none of the three and becomes 'file'.
  return (['image', 'video', 'audio'] as const).find((kind) => mime?.toLowerCase().startsWith(`${kind}/`)) ?? 'file';
}
