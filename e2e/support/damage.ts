import { isObject } from '@/core/text/textUtils';

/** What becomes of a value that stands under this field name or list index. Undefined removes a field. */
type Damage = (value: unknown, key: string | number) => unknown;

/** The fields whose word chooses between a screen's branches. */
const STATUS_FIELD = /(^|_)(status|state|stage|kind|type|role|direction)$/;
/** Deeper than any answer of the service. */
const MAX_DEPTH = 10;

const DAMAGES: Readonly<Record<string, Damage>> = {
  'a null row': (value) => (Array.isArray(value) ? [null, ...value] : value),
  'a text for a list': (value) => (Array.isArray(value) ? 'text' : value),
  'a missing field': (value, key) => (typeof key === 'string' ? undefined : value),
  'an unknown status': (value, key) => (typeof value === 'string' && STATUS_FIELD.test(String(key)) ? 'NEWER' : value),
};

/**
 * The answer with each kind of damage, once for every depth at which that changes it. One depth at a time, because a
 * damaged outer list would hide what a damaged inner one does.
 */
export function damagedCopies(answer: unknown): { readonly name: string; readonly data: unknown }[] {
  const intact = JSON.stringify(answer);
  return Object.entries(DAMAGES).flatMap(([kind, damage]) =>
    Array.from({ length: MAX_DEPTH }, (_, depth) => ({
      name: `${kind} at depth ${depth}`,
      data: damageAt(depth, answer, 0, damage),
    })).filter(({ data }) => JSON.stringify(data) !== intact),
  );
}

function damageAt(depth: number, value: unknown, key: string | number, damage: Damage): unknown {
  if (depth === 0) return damage(value, key);
  if (Array.isArray(value)) return value.map((row, index) => damageAt(depth - 1, row, index, damage));
  if (!isObject(value)) return value;
  const fields = Object.entries(value).map(([field, held]) => [field, damageAt(depth - 1, held, field, damage)]);
  return Object.fromEntries(fields);
}
