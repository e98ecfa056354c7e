/*
 * Parses the FAQ reply into categories sorted by `idx`, each holding its questions sorted the same
 * way.
 */
import * as v from 'valibot';

import { idText, numberOrZero, optionalText, rowsOf } from '@/core/api/schemas';

export type FaqItem = v.InferOutput<typeof faqItem>;
const faqItem = v.object({ _id: idText, question: v.string(), answer: v.string(), idx: numberOrZero });

export type FaqCategory = v.InferOutput<typeof faqCategory>;
/**
 * If `faq_contents` fails its schema, the category stays, with no questions.
 */
const faqCategory = v.object({
  _id: idText,
  title: v.string(),
  description: optionalText,
  idx: numberOrZero,
  faq_contents: v.fallback(ordered(faqItem), []),
});

/**
 * `ordered` must stay a hoisted function declaration: it is called here, while the module loads,
 * ahead of its own place.
 */
export const faqCategories = ordered(faqCategory);

/** By `idx`; rows of equal place keep the service's order. */
function ordered<Row extends { readonly idx: number }>(row: v.GenericSchema<unknown, Row>) {
  return v.pipe(
    rowsOf(row),
    v.transform((rows) => rows.sort((a, b) => a.idx - b.idx)),
  );
}
