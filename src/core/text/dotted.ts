/** "Water Sort · 3/10": what is known of a thing on one line. A part that is missing leaves no gap. */
export function dotted(...parts: readonly (string | number | false | null | undefined)[]): string {
  return parts.filter(Boolean).join(' · ');
}
