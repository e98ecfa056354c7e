/*
 * Declares the shapes of the KYC exchange: schemas for what the service sends, and plain types for
 * what the app submits. The photo slots are derived from the submission's own keys, so a photo
 * added there is also demanded by the form's `uploaded` record.
 */
import * as v from 'valibot';

import { optionalText } from '@/core/api/schemas';

export type KycState = v.InferOutput<typeof kycState>;
export const kycState = v.object({
  /** "APPROVED", "PENDING", "IN_REVIEW" or "REJECTED"; anything else means that nothing was submitted. */
  kyc_status: optionalText,
  kyc_reviewed_at: optionalText,
  kyc_rejected_reason: optionalText,
});

/** The challenge is the service's own record; the submission returns it unchanged. */
export type LivenessChallenge = v.InferOutput<typeof livenessChallenge>;
/**
 * A missing or null challenge becomes an empty record, so it can be spread into the submission
 * without a check.
 */
export const livenessChallenge = v.object({ challenge: v.nullish(v.record(v.string(), v.unknown()), {}) });

/**
 * The type is derived from this list. A new entry also needs a label, since `ID_TYPE_LABELS` must
 * cover each `IdType`.
 */
export const ID_TYPES = ['national_id', 'passport', 'drivers_license', 'voter_card', 'ghana_card'] as const;
export type IdType = (typeof ID_TYPES)[number];

export type KycDocumentSlot = keyof KycSubmission['documents'];
export type KycDocument = { readonly url: string; readonly mime: 'image/jpeg'; readonly sha256: '' };

export type KycSubmission = {
  readonly documents: {
    readonly id_front: KycDocument;
    readonly id_back: KycDocument | null;
    readonly selfie: KycDocument;
  };
  readonly document_metadata: {
    readonly id_type: IdType;
    readonly id_country: string;
    readonly id_number: string | null;
    readonly full_name: string;
    readonly date_of_birth: string;
  };
  readonly liveness: Readonly<Record<string, unknown>>;
};
