import * as v from 'valibot';

import { lenient, optionalFlag, optionalText, rowsOf } from '@/core/api/schemas';

const text = v.nullish(v.string(), '');
const items = v.nullish(rowsOf(v.object({ emoji: optionalText, text: v.string() })), []);

export type WhatsNewNote = v.InferOutput<typeof whatsNewNote>;
export const whatsNewNote = v.object({
  release_key: text,
  /** "native" for a new installation; other values for other kinds of release. */
  channel: text,
  version: text,
  title: text,
  items,
});

export type UpdateOffer = v.InferOutput<typeof updateOffer>;
export const updateOffer = v.object({
  version: text,
  title: text,
  items,
  /** "direct_apk" is a file that the app downloads itself; any other route is a page. */
  route: text,
  update_url: optionalText,
  mandatory: optionalFlag,
  /** Unchecked until `usableOffer` has accepted it. */
  apk: lenient(v.record(v.string(), v.unknown())),
});

export type WhatsNewData = v.InferOutput<typeof whatsNewData>;
export const whatsNewData = v.object({
  /** Not yet seen by this player. */
  notes: v.nullish(rowsOf(whatsNewNote), []),
  update_available: v.nullish(updateOffer, null),
  current_key: optionalText,
  first_time: optionalFlag,
});
