import * as v from 'valibot';

/** An amount of money: whole hundredths of its currency. */
export const minorUnits = v.pipe(v.number(), v.safeInteger());

/** An amount that the service may leave out. When it is there it must be a real one. */
export const optionalMinorUnits = v.nullish(minorUnits);

export const requiredText = v.pipe(v.string(), v.nonEmpty());

/** A text that only adds detail: anything else in its place counts as absent and fails no answer. */
export const optionalText = v.fallback(v.nullish(v.string()), undefined);

/** A flag that only adds detail, read like `optionalText`. */
export const optionalFlag = v.fallback(v.nullish(v.boolean()), undefined);

/** A list that is empty when the service leaves it out. */
export function listOf<Item extends v.GenericSchema>(item: Item) {
  return v.nullish(v.array(item), []);
}
