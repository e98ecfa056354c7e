/*
 * Runs the identity form: it keeps what the player enters, uploads the photos through one slot
 * each and sends the submission. `form` is put together again on every render from that state, the
 * user record and the slots, so checks and screen read the same values. Submitting checks the
 * form, fetches a liveness challenge, posts both and then confirms. The slots and the submit
 * action share one `error`, so a newer message replaces the one before.
 */
import { useState } from 'react';

import { leaveToAccount } from '@/account/accountRoutes';
import type { PhotoSource } from '@/account/photos/ensureMediaPermission';
import { pickPhoto } from '@/account/photos/pickPhoto';
import { useUpload } from '@/account/photos/useUpload';
import { useUserRecord } from '@/account/useUserRecord';
import { uploadKycDocument } from '@/core/api/uploads';
import { useAction } from '@/kit/data/useAction';
import { useWhenInFront } from '@/kit/data/useWhenInFront';
import { Alert } from '@/kit/messages/Alert';

import { getKycStatus, getLivenessChallenge, submitKyc } from './kycApi';
import { firstMissing, idTypesOf, isUnderReview, type KycForm, submissionOf, typedDate } from './kycForm';
import type { IdType, KycDocumentSlot, KycState } from './kycTypes';

/** `known` is the player's state before this submission, once it has loaded. */
export function useKycForm(known?: KycState) {
  const { user, token } = useUserRecord();
  const whenInFront = useWhenInFront();
  const [dateOfBirth, setDateOfBirth] = useState('');
  const [typedCountry, setTypedCountry] = useState<string | null>(null);
  // Kept when the country changes, and matched against the offered types on each render.
  // "voter_card" chosen under "NG" becomes "national_id" under "ZA", which doesn't offer it, and
  // returns when the country is "NG" again.
  const [chosenType, setChosenType] = useState<IdType | null>(null);
  const [idNumber, setIdNumber] = useState('');
  const [error, setError] = useState<string | null>(null);
  const front = useDocumentSlot('id_front', setError);
  const back = useDocumentSlot('id_back', setError);
  const selfie = useDocumentSlot('selfie', setError);

  // `null` means that the field is untouched, so the record's country applies, or "NG" if that is
  // missing or empty. A field the player has cleared stays empty, because `??` lets an empty
  // string through.
  const country = typedCountry ?? (user?.country_code?.toUpperCase() || 'NG');
  const offeredTypes = idTypesOf(country);
  const names = [user?.first_name, user?.middle_name, user?.last_name].map((name) => name?.trim());
  const form: KycForm = {
    legalName: names.filter(Boolean).join(' '),
    dateOfBirth,
    country,
    idType: offeredTypes.find((type) => type === chosenType) ?? offeredTypes[0],
    idNumber,
    uploaded: { id_front: front.url, id_back: back.url, selfie: selfie.url },
    isUploading: front.uploading || back.uploading || selfie.uploading,
  };

  function confirm() {
    Alert.alert(
      'Submitted',
      "We've received your verification. You'll get a notification once it's reviewed (usually within 24 hours).",
      [{ text: 'OK', onPress: () => whenInFront(leaveToAccount) }],
    );
  }

  const sending = useAction(
    async () => {
      const missing = firstMissing(form);
      // Also clears an earlier message when nothing is missing.
      setError(missing);
      if (missing) return;
      // Fetched after the checks, so an incomplete form costs no request, and anew for each
      // submission.
      const { challenge } = (await getLivenessChallenge(token)).data;
      await submitKyc(submissionOf(form, challenge), token);
      confirm();
    },
    {
      fallback: 'Failed to submit. Try again.',
      async recheck() {
        // A change since `known` shows that the submission arrived: "REJECTED" before and
        // "PENDING" now returns `confirm`. If `known` never loaded there is nothing to compare
        // with, and the result is falsy.
        const { data: state } = await getKycStatus(token);
        // After an earlier submission, a review that waits says nothing of this one.
        return known && !isUnderReview(known) && isUnderReview(state) && confirm;
      },
      onFailure: (_, text) => setError(text),
    },
  );

  return {
    ...form,
    isNameLocked: Boolean(user?.legal_name_locked),
    offeredTypes,
    front,
    back,
    selfie,
    error,
    submitting: sending.busy,
    typeDate: (text: string) => setDateOfBirth(typedDate(text)),
    // "ngx" becomes "NG", which fits both the length check and the upper-case keys of the document
    // type lists.
    typeCountry: (text: string) => setTypedCountry(text.toUpperCase().slice(0, 2)),
    chooseType: setChosenType,
    setIdNumber,
    submit: sending.run,
  };
}

export type DocumentSlot = ReturnType<typeof useDocumentSlot>;

/** One photo of the submission. It is uploaded as soon as it is taken; a failed upload keeps the one before. */
function useDocumentSlot(slot: KycDocumentSlot, setError: (text: string | null) => void) {
  const { userId } = useUserRecord();
  // Address and preview share one state because they must describe the same photo. They are set
  // together after the upload returns, so an upload that throws never reaches `setPhoto`.
  const [photo, setPhoto] = useState({ url: '', preview: '' });
  const { start, uploading } = useUpload(
    async ({ uri, mime }) => setPhoto({ url: await uploadKycDocument(userId, slot, uri, mime), preview: uri }),
    setError,
  );

  function pickAndUpload(source: PhotoSource) {
    if (userId) void start(pickPhoto(source), "Couldn't upload that image.");
    else Alert.alert('Sign-in required', 'Please sign in again to upload documents.');
  }

  return { ...photo, isSelfie: slot === 'selfie', uploading, pickAndUpload };
}
