/*
 * Turns unknown input into a record and reads text from it by name; a non-string value reads as
 * empty, which a required field refuses with a 422.
 */
import { fieldRefusal } from './refusal';

export type Fields = Readonly<Record<string, unknown>>;

/** A body or query as a record; anything else counts as empty. */
export function fieldsOf(value: unknown): Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value) ? { ...value } : {};
}

export function optionalText(fields: Fields, name: string): string {
  const value = fields[name];
  return typeof value === 'string' ? value : '';
}

export function requiredText(
  fields: Fields,
  name: string,
  message = `Please enter your ${name.replaceAll('_', ' ')}.`,
): string {
  const value = optionalText(fields, name);
  // Only the check trims: "  " is refused, while " Ann " is returned with its spaces.
  if (value.trim() === '') throw fieldRefusal(name, message);
  return value;
}
