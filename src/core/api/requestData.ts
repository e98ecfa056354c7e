import { isObject, isString } from '@/core/text/textUtils';

/** Cleans each value of a request's body in place. */
export function sanitizeRequestData<T>(data: T): T {
  if (isObject(data)) {
    for (const [name, value] of Object.entries(data)) Object.assign(data, { [name]: recursivelySanitize(value) });
  }
  return data;
}

/** Trims a string. In an object, URI-decodes every string member in place, recursively. */
export function recursivelySanitize(value: unknown): unknown {
  if (isString(value)) return value.trim();
  if (!isObject(value)) return value;
  for (const [name, member] of Object.entries(value)) {
    if (isString(member)) value[name] = decoded(member);
    else recursivelySanitize(member);
  }
  return value;
}

export function emptyDynamicObjectType(value: unknown): boolean {
  return value === null || value === undefined || Object.keys(value).length === 0;
}

function decoded(text: string): string {
  try {
    return decodeURI(text);
  } catch {
    return text;
  }
}
