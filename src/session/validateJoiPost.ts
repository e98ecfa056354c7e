import { isObject } from '@/core/text/textUtils';

/** The rules of a text field, with the message for each way it can fail. */
export type TextField = {
  readonly missing: string;
  readonly empty: string;
  readonly notText: string;
  /** May also be absent, null or empty. */
  readonly optional?: boolean;
  readonly sameAs?: { readonly field: string; readonly message: string };
  /** The reason why the text is refused, if it is. */
  readonly refuse?: (text: string) => string | null;
};

export type Schema = { readonly [field: string]: TextField | { readonly nested: Schema } };

type Values = Readonly<Record<string, unknown>>;

/** Field name to message for every field that fails; nothing when all pass, and for an empty record. */
export function validateJoiPost(
  schema: Schema | null | undefined,
  values: Values | null | undefined = {},
): Record<string, string> | undefined {
  if (!schema || !values || Object.keys(values).length === 0) return undefined;
  const failures = failuresOf(schema, values);
  return Object.keys(failures).length > 0 ? failures : undefined;
}

function failuresOf(schema: Schema, values: Values): Record<string, string> {
  const failures: Record<string, string> = {};
  for (const [name, field] of Object.entries(schema)) {
    const value = values[name];
    const failure =
      'nested' in field
        ? Object.values(failuresOf(field.nested, isObject(value) ? value : {})).at(-1)
        : textFailure(field, value, values);
    if (failure) failures[name] = failure;
  }
  return failures;
}

function textFailure(field: TextField, value: unknown, values: Values): string | null {
  const { sameAs } = field;
  if (field.optional && (value === undefined || value === null || value === '')) return null;
  if (value === undefined) return field.missing;
  if (sameAs && value === values[sameAs.field]) return null;
  if (typeof value !== 'string') return field.notText;
  if (value === '') return field.empty;
  return field.refuse?.(value) ?? sameAs?.message ?? null;
}
