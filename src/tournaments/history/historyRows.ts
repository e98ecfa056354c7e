/*
 * Turns a joined group's row into what the history list shows, and picks the rows that a tab and a
 * search let through. The functions are pure and keep no state, so the filter can run again on
 * each render.
 */
import { getCurrencySymbol } from '@/core/money/currencies';
import { dotted } from '@/core/text/dotted';
import { formatDate } from '@/core/time/dateTexts';
import { membersText } from '@/tournaments/rowRules';
import type { MyGroupRow } from '@/tournaments/rowTypes';

export type HistoryFilter = 'ALL' | 'ACTIVE' | 'PAST';

type StatusLook = { readonly label: string; readonly color: 'warning' | 'success' | 'mutedText' | 'danger' };

/**
 * ENDED and SETTLED look the same to the player, whether or not prizes are paid yet.
 */
const STATUS_LOOKS: Readonly<Record<string, StatusLook | undefined>> = {
  FILLING: { label: 'Filling', color: 'warning' },
  STARTED: { label: 'In progress', color: 'success' },
  ENDED: { label: 'Concluded', color: 'mutedText' },
  SETTLED: { label: 'Concluded', color: 'mutedText' },
  CANCELLED: { label: 'Cancelled', color: 'danger' },
};

export function historyFilterOf(param: unknown): HistoryFilter {
  // `String` accepts whatever the route gives: a missing parameter becomes "UNDEFINED" and so
  // means ALL.
  const name = String(param).toUpperCase();
  return name === 'ACTIVE' || name === 'PAST' ? name : 'ALL';
}

/** The rows of a tab that match a search, in the service's order. */
export function visibleHistory(rows: readonly MyGroupRow[], filter: HistoryFilter, search: string): MyGroupRow[] {
  const wanted = search.trim().toLowerCase();
  // A row without `is_active` counts as past. A blank search matches every row, even one without
  // names, because each text includes the empty string.
  return rows.filter(
    (row) =>
      (filter === 'ALL' || Boolean(row.is_active) === (filter === 'ACTIVE')) &&
      [row.tournament_name, row.game_name, row.tier].some((text) => (text ?? '').toLowerCase().includes(wanted)),
  );
}

export function statusLook(status: string): StatusLook {
  // A status outside the table is shown as it came, and an empty one as a dash.
  return STATUS_LOOKS[status] ?? { label: status || '—', color: 'mutedText' };
}

/** "Sudoku · 3/10 · Mar 5, 2025". */
export function historyLine(row: MyGroupRow): string {
  return dotted(row.game_name || 'Game', membersText(row), formatDate(row.joined_at));
}

/** "Won ₦1,500 · #1", or null when nothing was won. */
export function winningsText({ settled_amount, settled_rank, currency }: MyGroupRow): string | null {
  if (!settled_amount || settled_amount < 0) return null;
  const rank = settled_rank ? ` · #${settled_rank}` : '';
  // Amounts are in minor units: 150,000 becomes 1,500. The separators follow the device's locale.
  return `Won ${getCurrencySymbol(currency || 'NGN')}${(settled_amount / 100).toLocaleString()}${rank}`;
}
