/** 1st, 2nd, 3rd, 11th, 21st. */
export function ordinal(rank: number): string {
  const isTeen = rank % 100 >= 11 && rank % 100 <= 13;
  return rank + ((!isTeen && ['', 'st', 'nd', 'rd'][rank % 10]) || 'th');
}
