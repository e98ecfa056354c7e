import * as v from 'valibot';

import { lenient, minorUnits } from '@/core/api/schemas';

/** An amount that the service may leave out. When it is there it must be a real one: a bad amount is never read as 0. */
export const optionalMinorUnits = v.nullish(minorUnits);

export const requiredText = v.pipe(v.string(), v.nonEmpty());

export const optionalText = lenient(v.string());

export const optionalFlag = lenient(v.boolean());

/** A list that is empty when the service leaves it out. A bad row fails the answer, so that no money goes unlisted. */
export function listOf<Item extends v.GenericSchema>(item: Item) {
  return v.nullish(v.array(item), []);
}
