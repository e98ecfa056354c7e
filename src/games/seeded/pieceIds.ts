/**
 * A counter for piece ids. Ids only tell pieces apart on screen and no rule depends on them, so all runs of a game
 * share one counter.
 */
export function pieceIds(prefix: string) {
  const pattern = new RegExp(`^${prefix}?(\\d+)`);
  let next = 1;
  return {
    take(): string {
      next += 1;
      return `${prefix}${next - 1}`;
    },
    /** Raises the counter past the ids of a resumed board. */
    passOver(pieces?: readonly { readonly id: string }[] | null): void {
      for (const { id } of pieces ?? []) next = Math.max(next, Number(pattern.exec(String(id))?.[1] ?? 0) + 1);
    },
    reset(): void {
      next = 1;
    },
  };
}
