/*
 * Turns a row of the player's own games into the texts of a list entry: a line, a badge and, for a
 * win, the amount. Live and past games have separate functions, and the caller must pick the one
 * that fits, as neither checks that the row belongs to it.
 */
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { dotted } from '@/core/text/dotted';
import { formatMoment } from '@/core/time/dateTexts';
import type { Paint } from '@/kit/theme/paint';
import { membersText } from '@/tournaments/rowRules';
import type { MyGroupRow } from '@/tournaments/rowTypes';

export type MyGameTexts = {
  readonly line: string;
  readonly badge: { readonly label: string; readonly color: Paint };
  /** "+₦840", when the player won something. */
  readonly winnings?: string;
};

export function liveGameTexts(row: MyGroupRow): MyGameTexts {
  const texts = (state: string, label: string, color: Paint) => ({
    line: `${row.game_name || 'Game'} · ${state}`,
    badge: { label, color },
  });
  // Filling is tested before the attempts: a group that still waits for players says so, even when
  // the player has used no attempt yet.
  if (row.group_status === 'FILLING') {
    return texts(`Filling · ${membersText(row)}`, 'Filling', 'warning');
  }
  return row.attempts_used === 0 ? texts('Not played yet', 'Play now', 'primary') : texts('In play', 'Live', 'primary');
}

export function pastGameTexts(row: MyGroupRow): MyGameTexts {
  const { settled_amount, settled_rank } = row;
  const date = formatMoment(row.joined_at, { month: 'short', day: 'numeric' });
  const line = dotted(row.game_name || 'Game', date);
  // A missing amount and an amount of 0 both count as no win. With a rank of 3 the badge reads
  // "Won · #3"; without a rank it is just "Won".
  if (settled_amount && settled_amount > 0) {
    return {
      line,
      badge: { label: settled_rank ? `Won · #${settled_rank}` : 'Won', color: 'successBright' },
      winnings: `+${formatMoneyMinor(settled_amount, row.currency)}`,
    };
  }
  return row.group_status === 'CANCELLED'
    ? { line, badge: { label: 'Cancelled', color: 'dangerBright' } }
    : { line, badge: { label: 'Ended', color: 'neutralGray' } };
}
