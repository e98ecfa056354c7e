/*
 * Keeps the rules of the identity form as pure functions, apart from React state and requests. The
 * country decides which document types are offered, `firstMissing` checks a filled form, and
 * `submissionOf` turns it into the request body. That last step checks nothing itself, so it
 * should follow a `null` from `firstMissing`.
 */
import type { IdType, KycDocument, KycDocumentSlot, KycState, KycSubmission } from './kycTypes';

export type KycForm = {
  readonly legalName: string;
  readonly dateOfBirth: string;
  readonly country: string;
  readonly idType: IdType;
  readonly idNumber: string;
  /** The stored file's address; empty until its upload has ended. */
  readonly uploaded: Readonly<Record<KycDocumentSlot, string>>;
  readonly isUploading: boolean;
};

/**
 * At least one element is required, so index 0 is an `IdType` and never undefined.
 */
type Offered = readonly [IdType, ...IdType[]];

export const ID_TYPE_LABELS: Readonly<Record<IdType, string>> = {
  national_id: 'National ID',
  passport: 'Passport',
  drivers_license: "Driver's licence",
  voter_card: 'Voter card',
  ghana_card: 'Ghana Card',
};

/**
 * The first type of a list is the one preselected: "GH" starts with the Ghana Card, "NG" with the
 * national ID. Keys are upper case, so the country must be too. `undefined` in the type forces
 * callers to handle a country that isn't listed.
 */
const ID_TYPES_BY_COUNTRY: Readonly<Record<string, Offered | undefined>> = {
  NG: ['national_id', 'drivers_license', 'passport', 'voter_card'],
  GH: ['ghana_card', 'passport', 'drivers_license', 'voter_card'],
  ZA: ['national_id', 'drivers_license', 'passport'],
};
const DEFAULT_ID_TYPES: Offered = ['national_id', 'passport', 'drivers_license'];

export function idTypesOf(country: string): Offered {
  return ID_TYPES_BY_COUNTRY[country] ?? DEFAULT_ID_TYPES;
}

export function isUnderReview({ kyc_status }: KycState): boolean {
  return kyc_status === 'PENDING' || kyc_status === 'IN_REVIEW';
}

/** Puts the hyphens of "YYYY-MM-DD" between the digits typed so far. */
export function typedDate(text: string): string {
  const digits = text.replace(/\D/g, '');
  // Empty parts are dropped before joining, so no hyphen trails: "199504" gives "1995-04", and
  // "1995-" gives "1995". A trailing hyphen would come back each time the player deleted it.
  // Digits after the eighth are cut off.
  return [digits.slice(0, 4), digits.slice(4, 6), digits.slice(6, 8)].filter(Boolean).join('-');
}

export function firstMissing({ legalName, dateOfBirth, country, uploaded, isUploading }: KycForm): string | null {
  // Comes first because a photo still on its way would otherwise be reported as missing. The other
  // checks follow the order of the fields on screen; the back of the ID and its number are
  // optional and aren't checked.
  if (isUploading) return 'Wait for the photo to finish uploading.';
  if (legalName.length < 2) return 'Add your name in Profile first — it must match your ID.';
  if (!/^\d{4}-\d{2}-\d{2}$/.test(dateOfBirth)) return 'Enter your date of birth as YYYY-MM-DD.';
  if (country.length !== 2) return 'Enter the 2-letter country on your ID, for example NG.';
  if (!uploaded.id_front) return 'Add a photo of the front of your ID.';
  if (!uploaded.selfie) return 'Take a selfie with your camera.';
  return null;
}

export function submissionOf(form: KycForm, challenge: Readonly<Record<string, unknown>>): KycSubmission {
  // An absent back photo and a blank ID number are sent as `null`, not as empty text.
  const { id_front, id_back, selfie } = form.uploaded;
  return {
    documents: {
      id_front: documentAt(id_front),
      id_back: id_back ? documentAt(id_back) : null,
      selfie: documentAt(selfie),
    },
    document_metadata: {
      id_type: form.idType,
      id_country: form.country,
      id_number: form.idNumber.trim() || null,
      full_name: form.legalName,
      date_of_birth: form.dateOfBirth,
    },
    liveness: { ...challenge, verified: false },
  };
}

function documentAt(url: string): KycDocument {
  return { url, mime: 'image/jpeg', sha256: '' };
}
