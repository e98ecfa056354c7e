/*
 * Joins the stored user record, the player's edits and a possible country guess into one form, and
 * saves the difference. Edits are kept as a separate layer, so a record that arrives late updates
 * untouched fields without overwriting typed ones. A chosen photo is uploaded first and then
 * enters the edits as an address like any other change. A successful save merges the answer into
 * the record, drops the edits and returns to the account screen after a short delay.
 */
import { useEffect, useState } from 'react';

import { leaveToAccount } from '@/account/accountRoutes';
import { loadAvatarDefaults } from '@/account/avatarsSlice';
import { findByIso } from '@/account/dialCountries';
import type { PhotoSource } from '@/account/photos/ensureMediaPermission';
import { pickPhoto } from '@/account/photos/pickPhoto';
import { useUpload } from '@/account/photos/useUpload';
import { updateMe, type UserFields } from '@/account/profileApi';
import { useProfileRefresh, useUserRecord } from '@/account/useUserRecord';
import { uploadAvatar } from '@/core/api/uploads';
import { hideAlert } from '@/core/app/appModalsSlice';
import { detectCountry } from '@/core/auth/detectCountry';
import { useAction } from '@/kit/data/useAction';
import { useLoad } from '@/kit/data/useLoad';
import { useWhenInFront } from '@/kit/data/useWhenInFront';
import { savedAlert } from '@/kit/messages/savedAlert';
import { useAppDispatch } from '@/store/hooks';

import { changesOf, type Edits, type FormError, hasChanges, seedForm, validateProfile } from './profileForm';

const RETURN_AFTER_MS = 1100;
const PHOTO_FAILED = { camera: 'Could not save that photo.', library: 'Could not upload that photo.' } as const;

export function useEditProfile() {
  const dispatch = useAppDispatch();
  const whenInFront = useWhenInFront();
  const { user: stored, userId, token, merge, refresh } = useUserRecord();
  const user = stored ?? {};
  const [edits, setEdits] = useState<Edits>({});
  const [error, setError] = useState<FormError | null>(null);

  useProfileRefresh();
  useEffect(() => void dispatch(loadAvatarDefaults()), [dispatch]);

  const needsGuess = !user.phone && !user.country_code;
  const guess = useLoad(async () => ({ data: findByIso(await detectCountry()) ?? null }), [], { enabled: needsGuess });
  // Shown in the form but kept out of the edits, so a guess alone never makes the form count as
  // changed.
  const guessed = needsGuess && guess.data ? { phone: { number: '', country: guess.data } } : null;

  function edit(change: Edits) {
    // Merges into the latest edits, so a photo that finishes late does not drop what was typed
    // during the upload.
    setEdits((before) => ({ ...before, ...change }));
    // Only an edit of the field at fault clears its error; an error without a field stays.
    setError((before) => (before?.field && before.field in change ? null : before));
  }

  const failAvatar = (message: string | null) => setError(message ? { field: 'avatar', message } : null);
  const photo = useUpload(async ({ uri, mime }) => edit({ avatar: await uploadAvatar(userId, uri, mime) }), failAvatar);

  function choosePhoto(source: PhotoSource) {
    if (userId) void photo.start(pickPhoto(source, { square: true }), PHOTO_FAILED[source]);
  }

  function finish() {
    setEdits({});
    dispatch(savedAlert('Profile updated'));
    const leave = () => {
      dispatch(hideAlert());
      leaveToAccount();
    };
    // The delay leaves time to read the alert. The front check matters because the player may have
    // opened another screen meanwhile, which this must not close.
    setTimeout(() => whenInFront(leave), RETURN_AFTER_MS);
  }

  const changes = changesOf(user, edits);
  // Saving during an upload would leave the new photo behind.
  const canSave = hasChanges(user, edits) && !photo.uploading;

  const submit = useAction(
    async () => {
      // Validation comes before the canSave test, so a broken rule is reported even while a photo
      // is still uploading.
      const invalid = validateProfile(user, edits);
      setError(invalid ?? null);
      if (invalid || !canSave) return undefined;
      // Edits can come to nothing, for example a phone number that was typed and then emptied.
      // There is nothing to send, so the screen just closes.
      if (Object.keys(changes).length === 0) return leaveToAccount();
      // The merge must precede finish, which drops the edits: the form then falls back to a record
      // that already holds the saved values.
      merge((await updateMe(token, changes)).data);
      return finish();
    },
    {
      fallback: 'Could not save changes',
      async recheck() {
        const record = await refresh();
        // Hands back finish only when the fresh record holds every value that was to be saved; one
        // mismatch gives false.
        return Object.entries(changes).every(([name, value]) => record[name as keyof UserFields] === value) && finish;
      },
      onFailure: ({ field }, message) => setError({ field, message }),
    },
  );

  return {
    user,
    form: { ...seedForm(user), ...guessed, ...edits },
    error,
    uploading: photo.uploading,
    saving: submit.busy,
    canSave,
    edit,
    choosePhoto,
    save: submit.run,
    clearError: () => setError(null),
  };
}
