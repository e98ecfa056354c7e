import * as v from 'valibot';

import { empty, isObject, isString } from '@/core/text/textUtils';

/** A number, which the service may send as text. Neither NaN nor infinite. */
export const finiteNumber = v.pipe(v.unknown(), v.transform(numberFromText), v.number(), v.finite());

/** An amount in minor units. A missing or unreadable one is malformed, or it would be shown as free. */
export const minorUnits = v.pipe(finiteNumber, v.safeInteger());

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

// A field that a screen can do without: malformed, it reads as null and costs only itself.
export const optionalText = orNull(v.string());
export const optionalNumber = orNull(finiteNumber);
export const optionalFlag = orNull(v.boolean());
export const optionalId = orNull(idText);

// The same with a value in place of null.
export const textOrEmpty = v.fallback(v.string(), '');
export const idOrEmpty = v.fallback(idText, '');
export const numberOrZero = v.fallback(finiteNumber, 0);

// An amount may be missing where the record says what that means, but never malformed.
export const optionalMinorUnits = v.nullish(minorUnits);
export const minorUnitsOrZero = v.nullish(minorUnits, 0);

/** A part of a record that may be missing. A malformed one reads as null, so that it doesn't cost the record. */
export function orNull<T>(schema: v.GenericSchema<unknown, T>) {
  return v.optional(v.fallback(v.nullable(schema), null));
}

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

/** Like `rowsOf`, but a missing list reads as empty. */
export function optionalRows<T>(row: v.GenericSchema<unknown, T>) {
  return v.nullish(v.pipe(rowsOf(row), v.readonly()), []);
}

/** Like `optionalRows`, for a list beside the answer's main one: a malformed list reads as empty too. */
export function rowsOrEmpty<T>(row: v.GenericSchema<unknown, T>) {
  return v.fallback(v.pipe(rowsOf(row), v.readonly()), []);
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

function numberFromText(sent: unknown): unknown {
  return isString(sent) && /^\s*[+-]?\d+(\.\d+)?\s*$/.test(sent) ? Number(sent) : sent;
}
