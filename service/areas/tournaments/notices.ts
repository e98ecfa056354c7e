/*
 * Builds the room events and notifications of a tournament group. notifyStarted and notifyOutcome
 * each pass a title and body to notifyMember, which adds the link and the source before it calls
 * notify. Nothing here changes the group or moves money, so the outcome texts hold only once the
 * member's result and the group's status and failure are set.
 */
import { formatMoneyMinor } from '../../../src/core/money/formatMoney';
import { ordinal } from '../../../src/core/text/ordinal';
import { pushToRoom } from '../../core/rooms';
import type { Service } from '../../service';
import { notify } from '../notifications/notify';
import type { Group, Member } from './records';

type Notice = Pick<Parameters<typeof notify>[2], 'category' | 'kind' | 'title' | 'body'>;

/** Sends an event to the group's room. */
export function tellRoom(service: Service, group: Group, event: string, data: object = {}): void {
  // `data` is spread last, so a `group_id` in it would replace the group's own.
  pushToRoom(service, 'group', group.id, event, { group_id: group.id, ...data });
}

export function notifyStarted(service: Service, group: Group, member: Member): void {
  notifyMember(service, group, member, {
    category: 'engagement',
    kind: 'tournament_started',
    title: `${group.game.name} has started`,
    body: `${group.offer.name} is live with ${group.members.length} players. Play your attempts now.`,
  });
}

/** Tells a member how a settled or cancelled group ended for them. */
export function notifyOutcome(service: Service, group: Group, member: Member): void {
  notifyMember(service, group, member, outcomeNotice(group, member));
}

/**
 * The order of the checks matters: a paid prize comes first, then a cancelled game that cost
 * something, and whatever is left gets the results notice.
 */
function outcomeNotice({ game, offer, status, failure }: Group, { result, payment }: Member): Notice {
  // Amounts are shown in the currency of the wallet that paid, even when the tournament itself is
  // priced in USD.
  const money = (amount: number) => formatMoneyMinor(amount, payment.currency);
  if (result && result.paid > 0) {
    return {
      category: 'transactional',
      kind: 'payout_received',
      title: `You won ${money(result.paid)}`,
      body: `${ordinal(result.rank)} in ${game.name} (${offer.name}). The prize is in your wallet${offer.entry === 0 ? ' as bonus' : ''}.`,
    };
  }
  const reason = failure === 'underfilled' ? 'Not enough players joined' : 'Not enough players scored';
  // A cancelled free game has no entry to give back, so it falls through to the last notice, which
  // still gives the reason when `failure` is set.
  if (status === 'CANCELLED' && offer.entry > 0) {
    return {
      category: 'transactional',
      kind: 'wallet_credit',
      title: `${game.name} was cancelled`,
      body: `${reason}. Your ${payment.giftId ? 'gift can be used again' : `${money(payment.amount)} entry is back in your wallet`}.`,
    };
  }
  // A ranked member whose `paid` is 0 reads their place here; one without a result has no rank to
  // show.
  const place = result ? `You placed ${ordinal(result.rank)} in ${offer.name}.` : `See who won ${offer.name}.`;
  return {
    category: 'engagement',
    kind: 'tournament_settled',
    title: `${game.name}: results are in`,
    body: failure ? `${reason}, so no prize was paid.` : place,
  };
}

function notifyMember(service: Service, group: Group, member: Member, notice: Notice): void {
  const deep_link = `/user/tournaments/group/${group.id}`;
  notify(service, member.playerId, { ...notice, deep_link, source_kind: 'tournament_group', source_id: group.id });
}
