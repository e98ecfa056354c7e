import * as v from 'valibot';

import { empty, isObject, isString } from '@/core/text/textUtils';

/** An amount in minor units. */
export const minorUnits = v.pipe(v.number(), v.safeInteger());

/** Any number that can be shown: neither NaN nor infinite. */
export const finiteNumber = v.pipe(v.number(), v.finite());

/** An ISO-8601 time that `Date.parse` can read. */
export const isoTime = v.pipe(
  v.string(),
  v.check((text) => !Number.isNaN(Date.parse(text))),
);

/** An id, which the service sends as text or as a record that wraps the text. */
export const idText = v.pipe(
  v.unknown(),
  v.transform((id) => (isObject(id) && isString(id.$oid) ? id.$oid : id)),
  v.string(),
);

export const requiredText = v.pipe(v.string(), v.nonEmpty());
export const optionalText = v.nullish(v.string());
export const optionalNumber = v.nullish(finiteNumber);
export const optionalFlag = v.nullish(v.boolean());
export const optionalMinorUnits = v.nullish(minorUnits);
export const optionalId = v.nullish(idText);
export const textOrEmpty = v.nullish(v.string(), '');
export const numberOrZero = v.nullish(finiteNumber, 0);
export const minorUnitsOrZero = v.nullish(minorUnits, 0);

/** A record with at least one field, whose fields are taken on trust. */
export function filledRecord<T>() {
  return v.custom<T>((data) => isObject(data) && !empty(data));
}

/** A list in which every item counts, such as a prize's places: one malformed item fails the answer. */
export function listOf<Item extends v.GenericSchema>(item: Item) {
  return v.pipe(v.array(item), v.readonly());
}

/** Like `listOf`, but a missing list reads as empty. */
export function listOrEmpty<Item extends v.GenericSchema>(item: Item) {
  return v.nullish(listOf(item), []);
}

/** A field that reads as undefined when it is missing, null or malformed, instead of failing the whole answer. */
export function lenient<T>(schema: v.GenericSchema<unknown, T>) {
  return v.optional(
    v.pipe(
      v.unknown(),
      v.transform((value) => validRows(schema, [value]).at(0)),
    ),
  );
}

/**
 * A list without its malformed rows, so that one bad row does not hide the others. An object keyed by id reads as the
 * list of its values. For a list that may be missing: `v.nullish(rowsOf(row), [])`.
 */
export function rowsOf<T>(row: v.GenericSchema<unknown, T>) {
  return v.pipe(
    v.custom<readonly unknown[] | Record<string, unknown>>((rows) => Array.isArray(rows) || isObject(rows)),
    v.transform((rows) => validRows(row, Object.values(rows))),
  );
}

/** The rows that pass the schema. Also for socket payloads and stored records. */
export function validRows<T>(row: v.GenericSchema<unknown, T>, rows: readonly unknown[]): T[] {
  return rows.flatMap((candidate) => {
    const checked = v.safeParse(row, candidate, { abortEarly: true });
    return checked.success ? [checked.output] : [];
  });
}

/** The one field of an answer that its callers want: `under('groups', rowsOf(row))` reads `{ groups }` as the list. */
export function under<T>(key: string, field: v.GenericSchema<unknown, T>) {
  return v.pipe(
    v.custom<Record<string, unknown>>(isObject),
    v.transform((data) => data[key]),
    field,
  );
}
