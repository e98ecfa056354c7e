/*
 * Holds the files staged for the next message and runs their uploads. Choosing a source closes the
 * sheet, opens its picker and hands the picks to `stage`, which admits what fits, appends it and
 * starts an upload for each item. Uploads run side by side and write their outcome back by
 * `local_id`, so the list may change meanwhile. Only items with a stored url reach
 * `readyAttachments`.
 */
import { useLayoutEffect, useRef, useState } from 'react';

import { messageOf } from '@/core/api/messageOf';
import { uploadChatAttachment } from '@/core/api/uploads';
import { selectUserId } from '@/core/auth/userId';
import { now } from '@/core/device/now';
import { Alert } from '@/kit/messages/Alert';
import { permissionAlert } from '@/kit/messages/permissionAlert';
import { MAX_ATTACHMENTS, type MessageAttachment } from '@/messaging/chatTypes';
import { pickDocuments } from '@/platform/documentPicker';
import { pickFromLibrary, requestLibraryPermission } from '@/platform/imagePicker';
import { useAppSelector } from '@/store/hooks';

import { admit, fromDocument, fromMedia, type PickedAttachment, type StagedAttachment } from './stagedAttachments';

export type AttachmentSource = keyof typeof SOURCES;

const SOURCES = {
  media: { pick: pickMedia, failed: 'Could not attach that media.' },
  file: { pick: pickDocument, failed: 'Could not attach that file.' },
} as const;

/**
 * Shared by all users of the hook, so ids differ even for files staged within the same
 * millisecond.
 */
let stagedSoFar = 0;

/** The files of the next message. Each is uploaded as soon as it is picked, so sending is instant. */
export function useChatAttachments() {
  const userId = useAppSelector(selectUserId);
  const [staged, setStaged] = useState<readonly StagedAttachment[]>([]);
  const [isSheetOpen, setSheetOpen] = useState(false);
  // A picker answers long after the render that opened it.
  const stagedCount = useRef(0);
  // Without a dependency list this runs after every commit, so `stage` reads the latest count even
  // when called from an older render's closure.
  useLayoutEffect(() => {
    stagedCount.current = staged.length;
  });

  async function upload({ local_id, preview_uri, mime }: StagedAttachment) {
    // Works on the current list, so parallel uploads don't overwrite each other. If the item was
    // removed meanwhile, nothing matches and the late result is dropped.
    const change = (news: Pick<StagedAttachment, 'status' | 'url'>) =>
      setStaged((items) => items.map((item) => (item.local_id === local_id ? { ...item, ...news } : item)));
    // A new item already has these values; a retry needs them to leave 'failed'.
    change({ status: 'uploading', url: null });
    // A failed upload becomes null instead of a rejection, which lets the callers start `upload`
    // without waiting for it.
    const url = await uploadChatAttachment(userId, preview_uri, mime).catch(() => null);
    change({ status: url ? 'ready' : 'failed', url });
  }

  function stage(picked: readonly PickedAttachment[]) {
    const { taken, alert } = admit(picked, stagedCount.current);
    // Made outside the state updater, so the list and the uploads share the same ids even if React
    // runs the updater twice.
    const items = taken.map(toStaged);
    setStaged((before) => [...before, ...items]);
    for (const item of items) void upload(item);
    if (alert) Alert.alert(alert.title, alert.text);
  }

  async function onSelect(source: AttachmentSource | null) {
    setSheetOpen(false);
    if (!source || !userId) return;
    const { pick, failed } = SOURCES[source];
    // As the second argument of `then`, the handler covers a failing picker but not an error
    // thrown by `stage`.
    await pick().then(stage, (failure) => Alert.alert('Attach failed', messageOf(failure) ?? failed));
  }

  return {
    staged,
    uploading: staged.some(({ status }) => status === 'uploading'),
    readyAttachments: staged.flatMap(toAttachment),
    /** Opens the sheet that `attachmentSource` describes. */
    pickAttachment: () => setSheetOpen(true),
    attachmentSource: { visible: isSheetOpen, onSelect },
    removeStaged: (localId: string) => setStaged((items) => items.filter((item) => item.local_id !== localId)),
    retryStaged(localId: string) {
      // Looks in the list of the render that made this function; an id that isn't there is
      // ignored.
      const item = staged.find(({ local_id }) => local_id === localId);
      if (item) void upload(item);
    },
    clearStaged: () => setStaged([]),
  };
}

async function pickMedia(): Promise<PickedAttachment[]> {
  if (!(await requestLibraryPermission()).granted) {
    permissionAlert('Please allow photo access to attach media.');
    // `stage` adds nothing and shows no alert for an empty list, so the permission alert stays the
    // only one.
    return [];
  }
  const picked = await pickFromLibrary({
    mediaTypes: ['images', 'videos'],
    allowsMultipleSelection: true,
    selectionLimit: MAX_ATTACHMENTS,
    quality: 0.85,
    videoMaxDuration: 120,
  });
  return picked.map(fromMedia);
}

async function pickDocument(): Promise<PickedAttachment[]> {
  return (await pickDocuments({ type: '*/*', multiple: true })).map(fromDocument);
}

function toStaged(picked: PickedAttachment): StagedAttachment {
  stagedSoFar += 1;
  return { ...picked, local_id: `att_${now().toString(36)}_${stagedSoFar}`, status: 'uploading', url: null };
}

function toAttachment({ kind, url, name, mime, size, width, height, duration }: StagedAttachment): MessageAttachment[] {
  // Returns a list so that `flatMap` can drop items without a url. Device-side fields such as
  // `preview_uri` and `status` are left behind.
  return url ? [{ kind, url, name, mime, size, width, height, duration, thumb_url: null }] : [];
}
