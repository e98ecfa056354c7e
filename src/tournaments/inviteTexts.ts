/*
 * Writes the texts for sharing a group, announcing a win and describing an invite. A group
 * snapshot is first reduced to the few fields an invite needs, and the message is then the
 * service's own text or one built here. An invite that was looked up by its code takes another
 * path: a headline and a status, joined into one line. Both paths word the entry price through the
 * same function, so "₦500 entry" reads the same everywhere. Nothing here keeps state or sends
 * anything.
 */
import { formatMoneyMinor } from '@/core/money/formatMoney';
import { JOIN_LINK_BASE, WEB_ORIGIN } from '@/core/settings/settings';
import { dotted } from '@/core/text/dotted';
import { ordinal } from '@/core/text/ordinal';
import { clockTime } from '@/core/time/dateTexts';

import { isLeaderboard } from './gameAvailability';
import { byStatus, type GroupSnapshot, type GroupStatus, type InviteLinkSummary } from './groupTypes';

/** What a group's invite is written from. */
export type GroupInviteInfo = {
  /**
   * Empty when the group has no code. Callers must check for that first, because the link and the
   * built text would otherwise be written without one.
   */
  readonly code: string;
  /** A ready invite text from the service. */
  readonly shareText?: string | null;
  readonly gameName?: string | null;
  readonly tournamentName?: string | null;
  /** Null when the tournament is unknown. */
  readonly entryPrice: number | null;
  readonly currency: string;
  readonly isLeaderboard: boolean;
};

type Win = {
  readonly gameName?: string | null;
  readonly rank: number;
  /**
   * In minor units, so 1250 in GHS is GH₵12.50. Zero leaves the prize out of the text.
   */
  readonly amount: number;
  readonly currency: string;
};

/** Why a group in each status takes nobody: in a word, and in a sentence. */
const CLOSED: Readonly<Record<GroupStatus, { readonly status: string; readonly reason: string }>> = {
  FILLING: { status: 'Closed', reason: 'This game is no longer taking new players.' },
  STARTED: { status: 'Full · playing now', reason: 'This game is full and playing now.' },
  ENDED: { status: 'Finished', reason: 'This game has ended.' },
  SETTLED: { status: 'Finished', reason: 'This game has finished and its prizes have been paid.' },
  CANCELLED: {
    status: 'Cancelled · entries refunded',
    reason: 'This game was cancelled before it filled. Any entry paid was refunded in full.',
  },
};

export function inviteInfoOf({ group, tournament, game, prize, share_text }: GroupSnapshot): GroupInviteInfo {
  // A free tournament keeps its price of 0, and null means only that the tournament is missing.
  // The currency comes from the tournament, then from the prize, and is empty if neither has one.
  return {
    code: group.invite_code ?? '',
    shareText: share_text,
    gameName: game?.name,
    tournamentName: tournament?.name,
    entryPrice: tournament ? tournament.entry_price : null,
    currency: tournament?.currency || prize?.currency || '',
    isLeaderboard: isLeaderboard(tournament),
  };
}

function appInviteJoinLink(code: string): string {
  return `${WEB_ORIGIN}/invite/join/${code}`;
}

function fallbackInviteText(info: GroupInviteInfo, link: string): string {
  const game = info.gameName || info.tournamentName || 'Brevanto';
  const [mark, call] = info.isLeaderboard ? ['🏆', 'Beat my score'] : ['🎮', 'Join my game'];
  // An unknown price leaves the headline with the name alone, whereas a price of 0 adds "Free
  // entry".
  const headline = dotted(game, info.entryPrice === null ? null : entryText(info.entryPrice, info.currency));
  return `${mark} ${headline}\n${call} on Brevanto.\n👉 ${link} (or enter code ${info.code} in the app)`;
}

export function inviteMessage(info: GroupInviteInfo): { readonly message: string; readonly link: string } {
  const link = appInviteJoinLink(info.code);
  // A service text of nothing but spaces is trimmed to an empty string and gives way to the built
  // one. The link is returned separately because the service's text need not contain it.
  return { message: info.shareText?.trim() || fallbackInviteText(info, link), link };
}

export function winShareText({ gameName, rank, amount, currency }: Win): string {
  const claim = rank === 1 ? 'I won' : `I came ${ordinal(rank)} and won`;
  // The leading space belongs to the prize, so leaving the prize out doesn't leave a double space.
  const prize = amount > 0 ? ` ${formatMoneyMinor(amount, currency)}` : '';
  return `🏆 ${claim}${prize} playing ${gameName || 'a game'} on Brevanto.\nToday's games 👉 ${JOIN_LINK_BASE}/open/user/home`;
}

/** "Sudoku · ₦500 entry". */
export function inviteHeadline(invite: InviteLinkSummary): string {
  const { is_leaderboard, tournament_name, game_name, entry_price, currency } = invite;
  // A leaderboard names the tournament first and then the game. Other invites give one name, the
  // game's if there is one.
  const names = is_leaderboard ? [tournament_name, game_name] : [game_name || tournament_name];
  // The type check lets a price of 0 through as "Free entry" and skips only a missing price.
  return dotted(...names, typeof entry_price === 'number' ? entryText(entry_price, currency) : null);
}

/** "3 of 5 in · joining closes 3:05 PM". */
export function inviteStatus(invite: InviteLinkSummary): string {
  // A member still sees the counts and times after the group has closed to others. Everybody else
  // gets the closing word, with the 'FILLING' entry as the fallback for a status outside the
  // table.
  if (!invite.can_join && !invite.is_member) return byStatus(CLOSED, invite.status, CLOSED.FILLING).status;
  const members = invite.member_count ?? 0;
  // joinable_until takes precedence, and the fill deadline is used only without it.
  const closes = clockTime(invite.joinable_until || invite.fill_deadline_at);
  if (invite.is_leaderboard) return dotted(`${members} playing`, closes && `closes ${closes}`);
  const seats = invite.group_users_limit;
  // Without a seat limit the count is dropped, since "3 of" would have no end. With 3 members and
  // a limit of 5 it reads "3 of 5 in".
  return dotted(seats ? `${members} of ${seats} in` : null, closes && `joining closes ${closes}`);
}

export function inviteLine(invite: InviteLinkSummary): string {
  return dotted(inviteHeadline(invite), inviteStatus(invite));
}

/**
 * Looks only at the status, so the caller must already know that the invite is closed. For a group
 * in 'FILLING' it would still say that no new players are taken.
 */
export function closedReason({ status }: Pick<InviteLinkSummary, 'status'>): string {
  return byStatus(CLOSED, status, CLOSED.FILLING).reason;
}

/** "₦500 entry" or "Free entry". */
export function entryText(price: number, currency: string | null | undefined): string {
  // The price is in minor units, so 50_000 in NGN gives "₦500 entry". A missing or empty currency
  // is read as NGN.
  return price > 0 ? `${formatMoneyMinor(price, currency || 'NGN')} entry` : 'Free entry';
}
