import { createSendOnce } from '@/core/api/sendOnce';
import { now } from '@/core/device/clock';
import { shareText } from '@/kit/messages/shareText';
import { mintLocalId } from '@/messaging/chatRows';
import { fetchConversations, postConversationMessage } from '@/messaging/messagingApi';

import { type GroupInviteInfo, inviteMessage } from './inviteTexts';

const COMMUNITY_OF_CURRENCY: Readonly<Record<string, string | undefined>> = { NGN: 'NG', GHS: 'GH' };

/** After a lost answer the player presses again, and the community must still get the invite once. */
const invitePosts = createSendOnce('invite', mintLocalId);

export async function shareGroupInvite(info: GroupInviteInfo): Promise<void> {
  if (info.code) await shareText({ title: 'Join my game on Brevanto', message: inviteMessage(info).message });
}

/** Posts the invite in the community chat of the game's currency, and resolves with that conversation's id. */
export async function postInviteToCommunity(info: GroupInviteInfo, token: string): Promise<string> {
  if (!info.code) throw new Error('This game has no invite code.');
  const { conversations } = (await fetchConversations(token)).data;
  const communities = (conversations ?? []).filter(({ is_default_community }) => is_default_community);
  const region = COMMUNITY_OF_CURRENCY[info.currency] ?? 'GLOBAL';
  const target = communities.find(({ community_scope }) => (community_scope ?? 'GLOBAL') === region) ?? communities[0];
  if (!target?.id) throw new Error("We couldn't find the Community chat. Open Messages once, then try again.");
  const body = { message: inviteMessage(info).message, client_sent_at: new Date(now()).toISOString() };
  const { markSeen } = await invitePosts.send(info.code, (client_message_id) =>
    postConversationMessage(target.id, { ...body, client_message_id }, token),
  );
  // No screen shows this success, and posting the same invite once more is harmless.
  markSeen();
  return target.id;
}
