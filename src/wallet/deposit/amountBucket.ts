/** The upper bound of each bucket in major units, the same for every currency. */
const BUCKETS = [
  [500, '<500'],
  [2000, '500-2k'],
  [10_000, '2k-10k'],
  [50_000, '10k-50k'],
] as const;

/** Analytics get the size of a deposit, never its amount. */
export function amountBucket(minor: number | string | null | undefined): string {
  const major = Number(minor) / 100;
  if (!Number.isFinite(major) || major <= 0) return 'none';
  return BUCKETS.find(([bound]) => major < bound)?.[1] ?? '50k+';
}
