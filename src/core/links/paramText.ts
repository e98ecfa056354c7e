/** A route parameter as trimmed text. One that is absent, or repeated and so a list, reads as empty. */
export function paramText(value: string | readonly string[] | undefined): string {
  return typeof value === 'string' ? value.trim() : '';
}
