/** 5 as "05". */
export function twoDigits(value: number): string {
  // Pads but doesn't cut: 123 stays "123".
  return String(value).padStart(2, '0');
}
