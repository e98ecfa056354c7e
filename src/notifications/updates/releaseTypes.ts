import * as v from 'valibot';

import { lenient, optionalFlag, optionalText, rowsOrEmpty, textOrEmpty } from '@/core/api/schemas';

const items = rowsOrEmpty(v.object({ emoji: optionalText, text: v.string() }));

export type WhatsNewNote = v.InferOutput<typeof whatsNewNote>;
export const whatsNewNote = v.object({
  release_key: textOrEmpty,
  /** "native" for a new installation; other values for other kinds of release. */
  channel: textOrEmpty,
  version: textOrEmpty,
  title: textOrEmpty,
  items,
});

export type UpdateOffer = v.InferOutput<typeof updateOffer>;
export const updateOffer = v.object({
  version: textOrEmpty,
  title: textOrEmpty,
  items,
  /** "direct_apk" is a file that the app downloads itself; any other route is a page. */
  route: textOrEmpty,
  update_url: optionalText,
  mandatory: optionalFlag,
  /** Unchecked until `usableOffer` has accepted it. */
  apk: lenient(v.record(v.string(), v.unknown())),
});

export type WhatsNewData = v.InferOutput<typeof whatsNewData>;
export const whatsNewData = v.object({
  /** Not yet seen by this player. */
  notes: rowsOrEmpty(whatsNewNote),
  update_available: v.fallback(v.nullable(updateOffer), null),
  current_key: optionalText,
  first_time: optionalFlag,
});
