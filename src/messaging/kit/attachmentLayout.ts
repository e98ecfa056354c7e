/*
 * Works out how tall a picture is drawn at the gallery's fixed width, and how a file's size is
 * worded.
 */
import type { MessageAttachment } from '@/messaging/chatTypes';

/** Sizes in points. */
export const GALLERY = { width: 232, minHeight: 120, maxHeight: 300, cell: 114, cells: 4, videoHeight: 150 } as const;

/**
 * Stands in when either side is missing or zero, giving a height of 232 / 1.4, about 166.
 */
const DEFAULT_ASPECT = 1.4;
const KB = 1024;

export function pictureHeight({ width, height }: Pick<MessageAttachment, 'width' | 'height'>): number {
  const aspect = width && height ? width / height : DEFAULT_ASPECT;
  return Math.min(GALLERY.maxHeight, Math.max(GALLERY.minHeight, GALLERY.width / aspect));
}

export function sizeLine(bytes: number | null | undefined): string {
  if (!bytes || bytes < 0) return 'Tap to open';
  if (bytes < KB) return `${bytes} B`;
  return bytes < KB * KB ? `${Math.round(bytes / KB)} KB` : `${(bytes / (KB * KB)).toFixed(1)} MB`;
}
