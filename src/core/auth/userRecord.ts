import * as v from 'valibot';

import { finiteNumber, idText, lenient } from '@/core/api/schemas';
import { ItemYesNoEnum } from '@/core/enums';
import { isObject } from '@/core/text/textUtils';

const text = lenient(v.string());
const flag = lenient(v.boolean());
/** Any true value sets it. Null reads as false, not as absent: a record without the field has yet to be loaded whole. */
const mark = v.optional(v.pipe(v.unknown(), v.transform(Boolean)));
const yesNo = lenient(v.enum(ItemYesNoEnum));

export const userFields = v.object({
  id: v.optional(idText),
  _id: lenient(idText),
  email: text,
  first_name: text,
  middle_name: text,
  last_name: text,
  username: text,
  avatar: lenient(v.nullable(v.string())),
  /** "+" and digits. */
  phone: text,
  /** Two letters. */
  country_code: text,
  /** YYYY-MM-DD. */
  date_of_birth: text,
  date_of_birth_can_correct: flag,
  legal_name_locked: mark,
  legal_name_confirmed: mark,
  has_password: flag,
  must_change_password: yesNo,
  enabled_biometric: yesNo,
  pin_set: yesNo,
  transaction_biometric_set: yesNo,
  transaction_webauthn: yesNo,
  enabled_2fa: yesNo,
  backup_codes_remaining: lenient(finiteNumber),
  is_email_verified: yesNo,
  is_phone_verified: yesNo,
  is_admin: yesNo,
  is_staff: yesNo,
  team_handle_required: flag,
  /** "PENDING" while the account is about to be closed. */
  deletion_status: text,
  loginProvider: text,
});

/**
 * The service's user record, or the part of it that a change has touched. Fields that the app does not know are kept.
 * A malformed field reads as absent, so that it can't lock the player out; only a malformed id fails the record.
 */
export const userRecord: v.GenericSchema<unknown, v.InferOutput<typeof userFields>> = v.pipe(
  v.unknown(),
  v.check(isObject),
  v.looseObject(userFields.entries),
);
