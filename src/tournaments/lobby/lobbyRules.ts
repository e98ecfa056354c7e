import { formatMoneyMinor } from '@/core/money/formatMoney';
import { counted } from '@/core/text/counted';
import type { NewestAttempt } from '@/play/attempt/AttemptApi';
import { refundPromise } from '@/tournaments/feeTexts';
import { isLeaderboard } from '@/tournaments/gameAvailability';
import type { GroupSnapshot } from '@/tournaments/groupTypes';
import type { AttemptPrompt } from '@/tournaments/launch/lobbyAttemptCta';

/** The one thing that the foot of the lobby offers. */
export type LobbyAction =
  | { readonly kind: 'fairPlay'; readonly label: string }
  | { readonly kind: 'saving' | 'noAttempts' | 'noGame' }
  | { readonly kind: 'start' | 'invite'; readonly label: string }
  /** Leads into the game. However late the press comes, no other attempt than this one starts. */
  | { readonly kind: 'play'; readonly label: string; readonly attemptNumber: number }
  | { readonly kind: 'resume'; readonly label: string; readonly attemptNumber: number; readonly untilMs: number };

const MIN_PLAYERS = 2;

/** An action that doesn't apply is never shown disabled: the next one that does takes its place. */
export function lobbyAction(snapshot: GroupSnapshot, attemptPrompt: AttemptPrompt): LobbyAction | null {
  const { group, tournament, game, your_membership: membership } = snapshot;
  if (membership?.fair_play_label) return { kind: 'fairPlay', label: membership.fair_play_label };

  if (group.status === 'STARTED' && membership) {
    if (attemptPrompt === 'saving') return { kind: 'saving' };
    const used = membership.attempts_used;
    // When the service doesn't say how many there are, the player may try: it refuses one too many.
    const left = (tournament?.attempts_per_user ?? Infinity) - used;
    if (!attemptPrompt && left <= 0) return { kind: 'noAttempts' };
    if (!game?.slug) return { kind: 'noGame' };
    if (attemptPrompt) return resumeAction(attemptPrompt);
    const label = left === Infinity ? 'Play now' : `Play now (${counted(left, 'attempt')})`;
    return { kind: 'play', label, attemptNumber: used + 1 };
  }

  if (group.status !== 'FILLING') return null;
  const isHost = Boolean(group.host_user_id) && group.host_user_id === membership?.user_id;
  if (!isHost) return { kind: 'invite', label: 'Invite friends' };
  const needed = Math.max(MIN_PLAYERS, tournament?.minimum_floor_to_start ?? 0) - group.member_count;
  return needed > 0
    ? { kind: 'invite', label: `Invite ${needed} more to start` }
    : { kind: 'start', label: `Start now (${counted(group.member_count, 'player')})` };
}

export function resumeAction({ number, untilMs }: NewestAttempt): LobbyAction {
  return { kind: 'resume', label: 'Resume your attempt', attemptNumber: number, untilMs };
}

export function lacksPlayers({ group }: GroupSnapshot): boolean {
  return (
    group.settle_outcome === 'not_enough_players' ||
    (group.status === 'CANCELLED' && group.cancel_reason === 'group_underfilled_at_close')
  );
}

export function isFreeEntry({ tournament }: GroupSnapshot): boolean {
  return tournament?.entry_price === 0;
}

/** The number of seats, 0 when there is no limit. */
export function seatLimit({ group, tournament }: GroupSnapshot): number {
  return group.users_limit || tournament?.group_users_limit || 0;
}

export function prizeCurrency({ tournament, prize }: GroupSnapshot): string {
  return tournament?.currency || prize?.currency || 'USD';
}

/** The middle card of the stats row. */
export function prizeStat(snapshot: GroupSnapshot): { readonly label: string; readonly value: string } {
  const { group, tournament, prize } = snapshot;
  if (lacksPlayers(snapshot) && isFreeEntry(snapshot)) return { label: 'Prize', value: 'None' };
  if (group.status === 'CANCELLED') return { label: 'Entries', value: 'Refunded' };
  const firstPlace = prize?.is_free ? undefined : prize?.breakdown[0]?.amount;
  const amount = firstPlace ?? tournament?.win_price;
  const value = tournament && amount ? formatMoneyMinor(amount, prizeCurrency(snapshot)) : '—';
  return { label: 'Top prize', value };
}

/** The refund promise, for as long as the group may still lack players. */
export function refundLine(snapshot: GroupSnapshot): string | null {
  const { status, member_count } = snapshot.group;
  const isBoard = isLeaderboard(snapshot.tournament);
  const mayFail = isBoard
    ? (status === 'FILLING' || status === 'STARTED') && member_count < MIN_PLAYERS
    : status === 'FILLING';
  return mayFail ? refundPromise({ isFree: !isPaid(snapshot), isLeaderboard: isBoard }) : null;
}

export function canBeGifted(snapshot: GroupSnapshot): boolean {
  return isPaid(snapshot) && snapshot.tournament?.scope?.toUpperCase() !== 'GLOBAL';
}

function isPaid({ tournament, prize }: GroupSnapshot): boolean {
  return (tournament?.entry_price ?? 0) > 0 && prize?.is_free !== true;
}
