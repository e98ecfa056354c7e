import * as v from 'valibot';

import { optionalFlag, optionalNumber, optionalText, orNull, rowsOf } from '@/core/api/schemas';

/** Something to settle before the account can be closed; `deep_link` is the screen where that is done. */
export type DeletionBlocker = v.InferOutput<typeof deletionBlocker>;
export const deletionBlocker = v.object({ code: v.string(), message: v.string(), deep_link: optionalText });

export type AccountDeletionState = v.InferOutput<typeof accountDeletionState>;
export const accountDeletionState = v.object({
  /** "PENDING" while a closure is scheduled, "ANONYMISED" once it is done; anything else is an open account. */
  status: optionalText,
  eligible: optionalFlag,
  blockers: orNull(rowsOf(deletionBlocker)),
  requires_password: optionalFlag,
  requires_pin: optionalFlag,
  grace_days: optionalNumber,
  scheduled_for: optionalText,
  days_remaining: optionalNumber,
});

export type DeletionRequest = { readonly password?: string; readonly pin?: string; readonly reason: string };

export const REASON_MAX = 500;
