type StandingRow = { readonly best_score?: number | null; readonly ranked_out?: unknown };

/** Best score first, the ranked-out after everybody else; equals keep the service's order. */
export function orderStandings<Row extends StandingRow>(rows: readonly Row[]): Row[] {
  return [...rows].sort(
    (a, b) =>
      Number(Boolean(a.ranked_out)) - Number(Boolean(b.ranked_out)) || (b.best_score ?? 0) - (a.best_score ?? 0),
  );
}
