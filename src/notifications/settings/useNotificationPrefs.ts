/*
 * Joins a component to the stored notification preferences: it reads the record from the store,
 * loads it on focus and turns edits into changes for the queue. `update`, `mute` and `unmute` all
 * go through `change`, which pairs an edit of the record with the call that sends it.
 */
import { useState } from 'react';

import { selectAuthToken } from '@/core/auth/authSlice';
import { useOnFocus } from '@/kit/data/useOnFocus';
import { muteSource, unmuteSource, updateNotificationPrefs } from '@/notifications/notificationsApi';
import { sourceKey, type NotificationPrefs } from '@/notifications/notificationTypes';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { changePrefs, loadPrefs, type PrefsChange } from './prefsQueue';

/** A change to a map comes as a function, so that it can be made again on a newer record. */
export type UpdatePrefs = (changes: Partial<NotificationPrefs> | PrefsChange['fieldsIn']) => Promise<void>;

/** The account's notification preferences, loaded on focus. A failed change is taken back without a word. */
export function useNotificationPrefs() {
  const dispatch = useAppDispatch();
  const token = useAppSelector(selectAuthToken) ?? '';
  const prefs = useAppSelector(({ notifications }) => notifications.prefs);
  const [hasTried, setTried] = useState(false);

  async function refresh(): Promise<void> {
    // Cleared first, so that `hasFailed` stays false while a new load runs.
    setTried(false);
    await dispatch(loadPrefs(token));
    setTried(true);
  }
  useOnFocus(() => void refresh());

  const change = (fieldsIn: PrefsChange['fieldsIn'], send: PrefsChange['send']) =>
    dispatch(changePrefs({ fieldsIn, send }, token));

  const update: UpdatePrefs = (changes) =>
    change(typeof changes === 'function' ? changes : () => changes, (fields) => updateNotificationPrefs(fields, token));

  function mute(source_kind: string, source_id: string) {
    const source = { source_kind, source_id };
    // Not used.
    return change(
      ({ muted_sources }) => ({ muted_sources: [...new Set([...muted_sources, sourceKey(source)])] }),
      () => muteSource(source, token),
    );
  }

  function unmute(source_kind: string, source_id: string) {
    const source = { source_kind, source_id };
    // Not used.
    return change(
      ({ muted_sources }) => ({ muted_sources: muted_sources.filter((key) => key !== sourceKey(source)) }),
      () => unmuteSource(source, token),
    );
  }

  // A failed load throws nothing, so failure shows as a record still missing after a try. With an
  // older record in the store, `hasFailed` stays false.
  return { prefs, hasFailed: hasTried && !prefs, refresh, update, mute, unmute };
}
