/** Created once: building a formatter is slow on a phone, and a rolling score is formatted many times a second. */
const playersFormat = new Intl.NumberFormat();

/** Formats a number with the device locale's digit grouping; a string is returned unchanged. */
export function grouped(score: number | string): string {
  return typeof score === 'number' ? playersFormat.format(score) : score;
}

const englishFormat = new Intl.NumberFormat('en-US');

/** Formats a score with commas, whatever the device's locale. */
export function formatScore(score: number): string {
  return englishFormat.format(score);
}
